namespace FiveChairs.Game;

/// <summary>Tokens for campaigns begun again and for bundles; enough of them bring an instrument that every campaign has.</summary>
public sealed class VipService
{
    private bool _isAsked;

    /// <summary>None before the backend has told. It is asked when somebody first wants to know, not while the game starts.</summary>
    public VipInfo? Status
    {
        get
        {
            if (!_isAsked)
                _ = FetchData();
            return field;
        }
        private set;
    }

    public event Action? DataChanged;

    /// <summary>Has it asked anew when somebody wants to know.</summary>
    public void Forget() => _isAsked = false;

    public async Task FetchData()
    {
        _isAsked = true;
        SetStatus(await BackendManager.Call(static backend => backend.GetVipStatus()));
    }

    /// <summary>Takes the next reward; the campaign in play has it at once.</summary>
    public async Task<bool> ClaimReward()
    {
        var (reward, cost) = (VIPLocalCache.CurrentReward, VIPLocalCache.Required);
        if (!SetStatus(await BackendManager.Call(backend => backend.ClaimVipReward(reward, cost))))
            return false;
        VIPLocalCache.RestoreClaimedItems();
        return true;
    }

    /// <summary>A campaign was begun again, for the so manieth time.</summary>
    /// <returns>The tokens that it brought.</returns>
    public async Task<int> ReportNewGamePlus(int level)
    {
        var before = Status?.Tokens ?? 0;
        return SetStatus(await BackendManager.Call(backend => backend.NewGamePlusStarted(level))) ? VIPLocalCache.Count - before : 0;
    }

    private bool SetStatus(VipStatusResponse response)
    {
        if (response.IsError)
        {
            Log.Error($"The tokens can't be counted: {response.GetErrorReport()}");
            return false;
        }

        Status = response.Data;
        DataChanged?.Invoke();
        return true;
    }
}
