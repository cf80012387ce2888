#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/Singleton.h"
#include "game/Managers/SideGigs/Pinata/IPinataSideGigController.h"
#include "game/Managers/SideGigs/Pinata/PinataWhackResult.h"

namespace Tovra {

class PinataSideGigController;
struct PinataSideGigState;
struct Timestep;

// Plays the team pinatas: all that screens, the HUD and videos do there goes through here, by the side gig's
// id. Whatever is asked of an id that is no open side gig does nothing.
class PinataSideGigTypeHandler final : public Singleton<PinataSideGigTypeHandler>,
                                       public ISideGigTypeHandler {
 public:
  using Controller = Engine::Ptr<IPinataSideGigController>;
  using Answer = std::function<void(bool isDone)>;

  PinataSideGigTypeHandler();
  ~PinataSideGigTypeHandler() override;

  // All of these are missing when there is none.
  Controller FindController(std::string_view id) const;
  Controller FindFirstLivePinataSideGig() const;
  Controller FindFirstEndedPinataSideGig() const;
  // The player may have no side gigs any more.
  bool IsSuspended() const { return _isSuspended; }

  // Joins a team, if the player is in none. The player needs a name for it.
  void TryEnterTeam(std::string_view id, const Answer& onAnswer);
  // Asks the server how team, bats and log stand.
  void RefreshTeamRoster(std::string_view id, const Answer& onAnswer = {});
  // The same every few seconds, for whoever calls it in each frame in which the player watches his team.
  void FollowTeam(std::string_view id);

  // A ring begins to close, again and again until the player hits. False without a bat.
  bool StartWhackMinigame(std::string_view id);
  void CancelWhackMinigame(std::string_view id);
  // Of a tap at that time of Engine::Clock::RealTime(), as Pointer::PressTime has it. The session is the
  // trusted time at which this visit's whacking began. Nothing comes back while no ring closes.
  std::optional<PinataWhackSubmitResult> SubmitPlayerWhack(std::string_view id, std::int64_t sessionId,
                                                           double tapTime);
  // For developers.
  void ForceBustCurrentPinata(std::string_view id);
  void TickWhack(std::string_view id, double seconds);
  void RequestBat(std::string_view id);
  void StartGoldenBatCooldown(std::string_view id);
  void RemoveGoldenBatAdCooldown(std::string_view id);
  // Candy from a mate's burst.
  void CollectBustEntry(std::string_view id, std::string_view entryId,
                        const std::function<void(const PinataGrabResult&)>& onResult = {});

  // Books all that the team has reached, and reveals it.
  void ClaimAllReward(std::string_view id);
  // The same at the end, after which the side gig is forgotten. False while the server has not told yet what
  // the team has reached in the end.
  bool FinishSideGig(std::string_view id);

  // What AdRewardManager::ShowGoldenBatAd promises. Answered once the server has given the bat, which it does
  // at the latest after the next start.
  void GrantBatUpgradeFromAd(std::string_view id, const Answer& onAnswer = {});

  // The dots that call for attention, until the player has closed what they are about.
  bool ShouldShowGoldenBatPip(std::string_view id) const;
  bool ShouldShowLogPip(std::string_view id) const;
  bool ShouldShowRewardsPip(std::string_view id) const;
  void MarkGoldenBatPipAsSeenOnClose(std::string_view id);
  void MarkLogPipAsSeen(std::string_view id);
  void MarkRewardsPipAsSeen(std::string_view id);
  // The help comes up by itself once, for whoever has not hit yet.
  bool ShouldShowInfoPopup(std::string_view id) const;
  void MarkInfoPopupAsShown(std::string_view id);

  ESideGigType SideGigType() const override { return ESideGigType::Pinata; }
  void RestoreControllersFromState() override;
  void SubscribeToEvents() override;
  void SetSuspended(bool isSuspended) override;
  void RefreshControllerSettings() override;
  void Tick(float deltaTime) override;
  void ApplyBootTimeSync(const Timestep& timeAway) override;
  void EnsureController(const SideGigSetting& gig) override;
  bool HasOpenSideGig() const override { return !_controllers.empty(); }
  bool IsOpenSideGig(const SideGigSetting& gig) const override;
  // Never: whoever has begun goes on to the end.
  void TryReleaseOpenSideGig() override {}
  std::vector<Engine::Ptr<ISideGigController>> GetSideGigControllers() const override;
  void RemoveSideGig(std::string_view id) override;

 private:
  using Own = Engine::Ptr<PinataSideGigController>;
  // What the player has seen since the game started.
  struct Seen {
    bool GoldenBat = false;
    std::set<std::string> LogEntries;
    int UnlockedRewards = 0;
    bool Info = false;
    bool Invitation = false;
    // They are full, and he has yet to hear of it or has heard.
    bool FullBats = false;
    bool FullBatsAlert = false;
  };

  Own Find(std::string_view id) const;
  // In a list of its own, since listeners may end one.
  std::vector<Own> Joined() const;
  Controller FindFirst(bool hasEnded) const;
  void Open(std::string_view id, const std::string& balanceId, const Engine::Ptr<PinataSideGigState>& state,
            std::int64_t end);
  void Advance(double seconds);

  void RollForBats(const std::string& plotKey);
  // One after another, as each has to know what became of the one before.
  static Engine::Routine<> RollAgain(Own controller, int rolls);
  void OnBatCountChanged(const Controller& controller);

  // Screens that open by themselves, one at a time, as soon as the player is about nothing else.
  void OpenWhatIsDue();
  std::string_view ScreenDueFor(const IPinataSideGigController& gig);

  // In the order in which they came.
  std::vector<Own> _controllers;
  std::map<std::string, Seen, std::less<>> _seen;
  bool _isSuspended = false;
};

}  // namespace Tovra
