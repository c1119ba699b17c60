namespace FiveChairs.Game;

public sealed partial class BattleProspect
{
    /// <summary>What a monster does to the party in a round, and what the party does to it.</summary>
    private sealed class Foe
    {
        // Whoever has skills uses one in about two turns of five.
        private const float TurnsWithSkill = 0.4f;

        // The best skill isn't always the right one, and mana doesn't last for ever.
        private const float UseOfBestSkill = 0.6f;
        private const float RoundsOfMana = 5;

        private const float TurnsOfPain = 1.3f;
        private const float TurnsOfStrength = 0.7f;

        private readonly MonsterCharacter _monster;
        private readonly List<PlayerCharacter> _party;
        private readonly int _side;
        private readonly float _plain;

        /// <param name="side">How many monsters there are.</param>
        public Foe(MonsterCharacter monster, List<PlayerCharacter> party, int side)
        {
            (_monster, _party, _side) = (monster, party, side);
            (Harm, Squares) = (new float[party.Count], new float[party.Count]);
            _plain = Math.Max(1, party.Sum(member => MeanOf(member.ForecastAttack(monster))));
            Taken = _plain + party.Sum(GainOfSkill);
            Health = monster.HpTarget + (0.5f * Taken / party.Count); // the last blow is seldom the right size
            Act();
            if (!monster.Skills.Exists(static skill => skill is { ShareDamageParty: true, TriggerType: SkillTriggerType.TriggerOnReceivingDamage }))
                return;
            // Each hit is felt by all, and so they fall together, at the end.
            (_plain, Taken) = (_plain * side, Taken * side);
            for (var i = 0; i < party.Count; i++)
                (Harm[i], Squares[i]) = (Harm[i] * 2 * side / (side + 1), Squares[i] * 2 * side / (side + 1));
        }

        public float Health { get; }

        /// <summary>Health that the whole party takes from it in a round.</summary>
        public float Taken { get; }

        /// <summary>Health that each member loses.</summary>
        public float[] Harm { get; }

        /// <summary>The sum of the squares of the hits on each, from which luck follows.</summary>
        public float[] Squares { get; }

        /// <summary>Turns that the party loses to stuns and the like, as a share of all.</summary>
        public float TurnsTaken { get; private set; }

        /// <summary>Health that it gives back to its side.</summary>
        public float Healing { get; private set; }

        /// <summary>As <see cref="Taken"/>, in a battle of so many rounds.</summary>
        public float TakenIn(float rounds) => _plain + ((Taken - _plain) * Math.Min(1, RoundsOfMana / Math.Max(1, rounds)));

        private static float MeanOf(Forecast hit)
        {
            var usual = (hit.Low + hit.High) / 2f;
            return usual + (Math.Clamp(hit.CriticalChance / 100f, 0, 1) * Math.Max(0, hit.Critical - usual));
        }

        private float GainOfSkill(PlayerCharacter member)
        {
            var (plain, most) = (MeanOf(member.ForecastAttack(_monster)), 0f);
            foreach (var skill in member.Skills)
            {
                if (!skill.IsActivable || !skill.TargetsEnemies || !member.HasEnoughMana(skill.ManaCost))
                    continue;
                var reached = skill.TargetsAll ? _side : Math.Clamp(skill.TargetRandomEnemy ? skill.Range : 1 + skill.Range, 1, _side);
                var uses = Math.Min(1, member.MpTarget / (4f * Math.Max(1, skill.ManaCost)));
                most = Math.Max(most, uses * ((MeanOf(skill.ForecastHit(_monster)) * reached) - plain));
            }

            return most * UseOfBestSkill;
        }

        private void Act()
        {
            var skills = _monster.NeverUsesSkill ? [] : _monster.Skills.FindAll(static skill => skill.IsActivable);
            var each = (_monster.AlwaysUsesSkill ? 1 : TurnsWithSkill) * _monster.NumberOfAttacks / Math.Max(1, skills.Count);
            var stronger = skills.Sum(skill => skill.TargetsEnemies ? 0 : Help(skill, each));
            for (var i = 0; i < _party.Count; i++)
            {
                var share = Helper.Exposure(_party[i], sample: false);
                Hit(i, share * (_monster.NumberOfAttacks - (each * skills.Count)), MeanOf(_monster.ForecastAttack(_party[i])) + stronger);
                foreach (var skill in skills.Where(static skill => skill.TargetsEnemies))
                {
                    var times = each * ReachOf(skill, share);
                    Strike(i, skill, times);
                    foreach (var next in skill.CallbackSkills.Where(static next => next.TriggerType == SkillTriggerType.TriggerByCallback))
                        Strike(i, skill.CopyForUse(next, skill.LearntLevel), times);
                }
            }
        }

        /// <summary>What a skill does for its own side.</summary>
        /// <returns>How much harder the blows get.</returns>
        private float Help(Skill skill, float times)
        {
            times *= skill.TargetsAll ? _side : 1;
            Healing += times * skill.Heal;
            if (skill.BlockAllDamage || skill.BlockPhysicalDamage)
                TurnsTaken += times / _party.Count;
            return times * skill.AttackStats * Math.Min(3, skill.Duration) * TurnsOfStrength;
        }

        private float ReachOf(Skill skill, float share) => skill.TargetsAll ? 1
            : skill.TargetRandomEnemy ? Math.Min(1, Math.Max(1, skill.Range) / (float)_party.Count)
            : Math.Min(1, share * (1 + (2 * skill.Range)));

        private void Strike(int i, Skill skill, float times)
        {
            var member = _party[i];
            var isImmune = skill is { AttributeRollDamage: false, Condition: { } threatening } && member.IsImmuneToCondition(threatening.Type);
            var fails = isImmune ? 0 : 1 - SavedThrow.Chance(skill.HighestSaveOf(member));
            var hit = MeanOf(skill.ForecastHit(member)) * (skill.AttributeRollDamage ? fails : 1);
            if (skill.Condition is { } ailment && Condition.IsDamagingType(ailment.Type))
                hit += TurnsOfPain * fails * PainOf(member, ailment, ailment.BaseDamage * skill.ConditionDamage);
            // Whichever ailment it will be: a wound is the plainest.
            if (Math.Max(skill.RandomDamagingConditionLevel, skill.RandomConditionLevel) is > 0 and var strength && GameLibrary.Instance.FindCondition(Condition.ConditionType.Wound) is { } wound)
                hit += 0.75f * PainOf(member, wound, strength);
            Hit(i, times, hit);
            Healing += times * hit * skill.HpSteal * 0.6f; // much of it finds no wound
            TurnsTaken += times * fails * TurnsLostTo(skill) / _party.Count;
        }

        private static float TurnsLostTo(Skill skill) => skill.Fear ? 2 : skill.RandomConditionLevel > 0 ? 0.5f : skill.Condition?.Type switch
        {
            Condition.ConditionType.Stun => 1,
            Condition.ConditionType.Confusion => 0.5f,
            _ => 0,
        };

        // Poison drinks the mana first.
        private static float PainOf(PlayerCharacter member, Condition ailment, int strength)
        {
            var (health, mana) = member.ForecastLoss(ailment, strength);
            return health + (mana * 0.4f);
        }

        private void Hit(int i, float times, float damage)
        {
            Harm[i] += times * damage;
            Squares[i] += times * damage * damage;
        }
    }
}
