namespace FiveChairs.Game;

/// <summary>Tokens for campaigns begun again and for bundles; enough of them bring an instrument that every campaign has.</summary>
public sealed class VipService : DataService<VipStatusResponse>
{
    private readonly OpenRequests _claims = new() { IsAwaited = true };

    /// <summary>None before the backend has told. It is asked when somebody first wants to know, not while the game starts.</summary>
    public VipInfo? Info
    {
        get
        {
            if (Status == FetchStatus.NotFetched)
                _ = FetchOrUpdate();
            return field;
        }
        private set;
    }

    public event Action? DataChanged;

    /// <summary>Takes the next reward; the campaign in play has it at once.</summary>
    public async Task<bool> ClaimReward()
    {
        var (reward, cost) = (VIPLocalCache.CurrentReward, VIPLocalCache.Required);
        if (!SetStatus(await _claims.Call(reward, (backend, id) => backend.ClaimVipReward(reward, cost, id)), "claim", $"{reward}"))
            return false;
        VIPLocalCache.RestoreClaimedItems();
        return true;
    }

    /// <summary>A campaign was begun again, for the so manieth time.</summary>
    /// <returns>The tokens that it brought.</returns>
    public async Task<int> ReportNewGamePlus(int level)
    {
        var before = Info?.Tokens ?? 0;
        var response = await BackendManager.Call(backend => backend.NewGamePlusStarted(level));
        return SetStatus(response, "new_game_plus", $"{level}") ? VIPLocalCache.Count - before : 0;
    }

    protected override Task<VipStatusResponse> Ask(IBackend backend) => backend.GetVipStatus();

    protected override void Take(VipStatusResponse answer) => SetStatus(answer);

    /// <param name="reason">What the player did for it; nothing when it is only asked for.</param>
    private bool SetStatus(VipStatusResponse response, string reason = "", string detail = "")
    {
        if (response.IsError)
        {
            Logger.LogError($"The tokens can't be counted: {response.GetErrorReport()}");
            return false;
        }

        var before = Info?.Tokens ?? 0;
        Info = response.Data;
        if (reason.Length > 0 && Info.Tokens != before)
            StatsCenter.VipTokensChanged(Info.Tokens - before, Info.Tokens, reason, detail);
        DataChanged?.Invoke();
        return true;
    }
}
