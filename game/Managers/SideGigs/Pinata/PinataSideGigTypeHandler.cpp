/*
 * Holds the open team pinatas and ties them to the saved game, the schedule and the events of the
 * rest of the game. A side gig is opened from its schedule or from its saved record, both by way
 * of Open, then moved on by Advance until RemoveSideGig claims what is left and erases its record.
 * Screens name a side gig by id; the calls look it up and pass it on, and an unknown id does
 * nothing or gets a negative answer. The controller list, the notes in _seen and the saved records
 * share that id and are cleared together.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"

#include <algorithm>

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigAnalytics.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigController.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PinataSideGigTypeHandler> RegisteredPinataHandler;

using PinataRecords = Engine::OrderedMap<std::string, Engine::Ptr<PinataSideGigState>>;

PinataRecords& Saved() {
  auto& gigs = BaseComponent::gameState()->Challenges->PinataSideGigs;
  // The container is made on first use. It needs a loaded game state, which
  // RestoreControllersFromState checks before it comes here.
  if (!gigs) gigs = Engine::MakePtr<PinataSideGigManagerState>();
  return gigs->States;
}

// A screen may wait for it, so the side gig lives until then, even if it is removed meanwhile.
PinataSideGigTypeHandler::Answer AnswerFor(const Engine::Ptr<PinataSideGigController>& gig,
                                           const PinataSideGigTypeHandler::Answer& onAnswer) {
  // The caller's function may be empty. Wrapping it here gives the controller an answer that can
  // always be called.
  return [gig, onAnswer](bool isDone) {
    if (onAnswer) onAnswer(isDone);
  };
}

}  // namespace

PinataSideGigTypeHandler::PinataSideGigTypeHandler() = default;
PinataSideGigTypeHandler::~PinataSideGigTypeHandler() = default;

PinataSideGigTypeHandler::Own PinataSideGigTypeHandler::Find(std::string_view id) const {
  // Hands out a copy of the pointer, so the caller's side gig stays alive even if it leaves the
  // list during the call.
  const auto found =
      std::ranges::find_if(_controllers, [id](const Own& controller) { return controller->Id() == id; });
  return found == _controllers.end() ? nullptr : *found;
}

PinataSideGigTypeHandler::Controller PinataSideGigTypeHandler::FindController(std::string_view id) const {
  return Find(id);
}

PinataSideGigTypeHandler::Controller PinataSideGigTypeHandler::FindFirst(bool hasEnded) const {
  // Searches by the value of HasEnded, in list order: of two that match, the one opened earlier
  // wins.
  const auto found =
      std::ranges::find(_controllers, hasEnded, [](const Own& own) { return own->HasEnded(); });
  return found == _controllers.end() ? nullptr : Controller(*found);
}

PinataSideGigTypeHandler::Controller PinataSideGigTypeHandler::FindFirstLivePinataSideGig() const {
  return FindFirst(false);
}

PinataSideGigTypeHandler::Controller PinataSideGigTypeHandler::FindFirstEndedPinataSideGig() const {
  return FindFirst(true);
}

void PinataSideGigTypeHandler::EnsureController(const SideGigSetting& gig) {
  if (gig.Key.empty()) return;
  // For one that is already open the schedule can move the end and nothing else; its record and
  // settings stay.
  if (const Own open = Find(gig.Key)) return open->SetEndTimestamp(gig.EndTimestamp);
  if (!PinataSideGigSettingsProvider::HasSettingFor(gig.SideGigBalanceId)) return;
  auto& record = Saved().FindOrAdd(gig.Key);
  // Tells a first start from a return to a saved record, so that the start is announced for a new
  // record alone.
  const bool isNew = !record;
  if (isNew) record = Engine::MakePtr<PinataSideGigState>();
  Open(gig.Key, gig.SideGigBalanceId, record, gig.EndTimestamp);
  // Looked up again because Open may have opened nothing: HasSettingFor asks for the general row,
  // while GetConfig also wants at least one pinata.
  if (const Own open = Find(gig.Key); open && isNew) GameEvents::TriggerPinataSideGigStarted(open);
  GameEvents::TriggerPinataSideGigRefreshed();
}

void PinataSideGigTypeHandler::Open(std::string_view id, const std::string& balanceId,
                                    const Engine::Ptr<PinataSideGigState>& state, std::int64_t end) {
  auto setting = PinataSideGigSettingsProvider::GetConfig(balanceId);
  if (!setting) return;
  _controllers.push_back(
      Engine::MakePtr<PinataSideGigController>(id, balanceId, std::move(*setting), state, end));
  // Noted before Resume, so the entry is there by the time Resume gets to work. A player without a
  // team counts as having full bats here.
  _seen[_controllers.back()->Id()].FullBats =
      !_controllers.back()->HasJoinedTeam() || _controllers.back()->HasFullStandardBats();
  _controllers.back()->Resume();
}

void PinataSideGigTypeHandler::RestoreControllersFromState() {
  // With no pinata settings at all, records are neither opened nor thrown away.
  if (!gameState() || !PinataSideGigSettingsProvider::AreSettingsAvailable()) return;
  std::vector<std::string> lost;
  for (const auto& [id, record] : Saved()) {
    // Those already open are passed over, so this may be called again without opening a second
    // controller on the same record.
    if (Find(id)) continue;
    // A record that is missing or that Mend turns down is given up. One whose balance the
    // configuration lacks is kept.
    if (!record || !record->Mend()) {
      lost.push_back(id);
      continue;
    }
    // A record without a balance id is looked up under its own id.
    const std::string& balance = record->BalanceId.empty() ? id : record->BalanceId;
    // Otherwise it waits for the configuration to have it again.
    if (PinataSideGigSettingsProvider::HasSettingFor(balance))
      Open(id, balance, record, record->EndTimestamp);
  }
  // Erased after the loop, as taking entries out of the map while walking through it would upset
  // the walk.
  for (const std::string& id : lost) Saved().Erase(id);
  GameEvents::TriggerPinataSideGigRefreshed();
}

void PinataSideGigTypeHandler::RefreshControllerSettings() {
  if (!PinataSideGigSettingsProvider::AreSettingsAvailable()) return;
  for (const Own& controller : _controllers) {
    // Where the balance no longer resolves, the controller goes on with the setting it has.
    if (auto setting = PinataSideGigSettingsProvider::GetConfig(controller->BalanceId()))
      controller->SetSettingAndRefresh(std::move(*setting));
  }
  GameEvents::TriggerPinataSideGigRefreshed();
}

void PinataSideGigTypeHandler::SubscribeToEvents() {
  GameEvents::OnPlotMilestoneReached.Subscribe(*this, &PinataSideGigTypeHandler::RollForBats);
  GameEvents::OnPlotMilestonesReawarded.Subscribe(*this, [this](const std::string&, int milestoneCount) {
    for (const Own& controller : Joined()) StartRoutine(RollAgain(controller, milestoneCount));
  });
  GameEvents::OnPinataSideGigBatCountChanged.Subscribe(*this, &PinataSideGigTypeHandler::OnBatCountChanged);
  GameStateManager::Instance()->OnTimeSync.Subscribe(*this, [this](const Timestep& step) {
    // A suspended handler lets this step of time go by, but the teams are still asked after. The 0
    // means that an earlier answer from the server does not put the question off.
    if (!_isSuspended) Advance(step.Seconds);
    for (const Own& controller : Joined()) controller->FollowTeam(0);
  });
  Engine::Routines::Every(*this, 1, 1, [this] { OpenWhatIsDue(); });
}

void PinataSideGigTypeHandler::SetSuspended(bool isSuspended) {
  _isSuspended = isSuspended;
  GameEvents::TriggerPinataSideGigRefreshed();
}

void PinataSideGigTypeHandler::Tick(float deltaTime) { Advance(deltaTime); }

void PinataSideGigTypeHandler::ApplyBootTimeSync(const Timestep& timeAway) { Advance(timeAway.Seconds); }

void PinataSideGigTypeHandler::Advance(double seconds) {
  // Written this way round so that a NaN is turned away as well as zero and negative steps.
  if (!(seconds > 0)) return;
  // A listener may end one.
  for (std::size_t index = _controllers.size(); index-- > 0;) {
    // Walks backwards, so removing the present one does not shift those still to come. If a
    // listener removes two of three during the first step, the size is 1: index 1 is skipped and
    // index 0 still gets its turn.
    if (index >= _controllers.size()) continue;
    // The copy keeps the controller alive through its own removal further down.
    const Own controller = _controllers[index];
    // Asked before and after the tick to catch the moment at which an upgrade from an ad becomes
    // possible. The golden bat's note is reset at that change, not on every tick while it lasts.
    const bool couldUpgrade = controller->CanRequestUpgradeFromAd();
    controller->Tick(seconds);
    if (!couldUpgrade && controller->CanRequestUpgradeFromAd()) _seen[controller->Id()].GoldenBat = false;
    // Nothing is left to do there, and it would keep the next side gig waiting.
    if (controller->HasEnded() && !controller->HasJoinedTeam() && !controller->HasRewardsToClaim())
      RemoveSideGig(controller->Id());
  }
}

bool PinataSideGigTypeHandler::IsOpenSideGig(const SideGigSetting& gig) const {
  return static_cast<bool>(Find(gig.Key));
}

std::vector<Engine::Ptr<ISideGigController>> PinataSideGigTypeHandler::GetSideGigControllers() const {
  return {_controllers.begin(), _controllers.end()};
}

void PinataSideGigTypeHandler::RemoveSideGig(std::string_view id) {
  // The id may be a view into the controller's own string, as when Advance calls. This copy keeps
  // both alive past the erasing.
  const Own controller = Find(id);
  if (!controller) return;
  SaveRequests::SaveOnce("The end of a pinata", [&] {
    // Must come first: ClaimAllReward finds the controller through the list, and the claims are
    // written to the record that is erased below.
    ClaimAllReward(controller->Id());
    std::erase(_controllers, controller);
    _seen.erase(controller->Id());
    Saved().Erase(controller->Id());
  });
  // Sent once the side gig is out of the list and the save, so a listener that looks for the next
  // one does not find this one. The event still carries the controller.
  GameEvents::TriggerPinataSideGigRemoved(controller);
}

bool PinataSideGigTypeHandler::FinishSideGig(std::string_view id) {
  const Own controller = Find(id);
  // Removal erases the record, so it is refused while the server still owes an answer; the caller
  // can try again later.
  if (!controller || !controller->HasEnded() || controller->IsWaitingForServer()) return false;
  RemoveSideGig(controller->Id());
  return true;
}

void PinataSideGigTypeHandler::ClaimAllReward(std::string_view id) {
  const Own controller = Find(id);
  if (!controller) return;
  SaveRequests::SaveOnce("The team's rewards", [&] {
    // An empty result means that nothing was booked, and then no claim is reported.
    if (const auto source = controller->ClaimAllReward())
      PinataSideGigAnalytics::SendRewardClaim(*controller, *source);
  });
}

void PinataSideGigTypeHandler::TryEnterTeam(std::string_view id, const Answer& onAnswer) {
  const Own controller = Find(id);
  const Answer answer = AnswerFor(controller, onAnswer);
  // An unknown id is answered too, with false, so that a screen waiting for the answer is not left
  // hanging.
  controller ? controller->TryEnterTeam(answer) : answer(false);
}

void PinataSideGigTypeHandler::RefreshTeamRoster(std::string_view id, const Answer& onAnswer) {
  const Own controller = Find(id);
  const Answer answer = AnswerFor(controller, onAnswer);
  controller ? controller->RefreshTeamRoster(answer) : answer(false);
}

void PinataSideGigTypeHandler::FollowTeam(std::string_view id) {
  // Lets a screen call this as often as it likes: if the server told of the team at second 100, a
  // call at 105 asks nothing and one at 115 does.
  constexpr std::int64_t SecondsBetweenLooks = 10;
  if (const Own controller = Find(id)) controller->FollowTeam(SecondsBetweenLooks);
}

bool PinataSideGigTypeHandler::StartWhackMinigame(std::string_view id) {
  const Own controller = Find(id);
  return controller && controller->StartWhackMinigame();
}

void PinataSideGigTypeHandler::CancelWhackMinigame(std::string_view id) {
  if (const Own controller = Find(id)) controller->CancelWhackMinigame();
}

std::optional<PinataWhackSubmitResult> PinataSideGigTypeHandler::SubmitPlayerWhack(std::string_view id,
                                                                                   std::int64_t sessionId,
                                                                                   double tapTime) {
  const Own controller = Find(id);
  auto result = controller ? controller->SubmitPlayerWhack(sessionId, tapTime) : std::nullopt;
  // A result can come from a controller alone, so the pointer is not null here. Taps that yield no
  // result are not reported.
  if (result) PinataSideGigAnalytics::SendWhack(*controller, *result);
  return result;
}

void PinataSideGigTypeHandler::ForceBustCurrentPinata(std::string_view id) {
  if (const Own controller = Find(id)) controller->ForceBustCurrentPinata();
}

void PinataSideGigTypeHandler::TickWhack(std::string_view id, double seconds) {
  if (const Own controller = Find(id)) controller->TickWhack(seconds);
}

void PinataSideGigTypeHandler::RequestBat(std::string_view id) {
  if (const Own controller = Find(id)) controller->RequestBat({});
}

void PinataSideGigTypeHandler::StartGoldenBatCooldown(std::string_view id) {
  if (const Own controller = Find(id)) controller->StartGoldenBatCooldown();
}

void PinataSideGigTypeHandler::RemoveGoldenBatAdCooldown(std::string_view id) {
  if (const Own controller = Find(id)) controller->RemoveGoldenBatAdCooldown();
}

void PinataSideGigTypeHandler::CollectBustEntry(
    std::string_view id, std::string_view entryId,
    const std::function<void(const PinataGrabResult&)>& onResult) {
  const Own controller = Find(id);
  if (!controller) {
    // An unknown side gig is refused through the same callback as other results, and at once.
    if (onResult) onResult({.Refusal = EPinataGrabRefusal::Unknown});
    return;
  }
  // The reply may come after this call has returned, so the entry id is copied from its view and
  // the controller is held along with it.
  controller->CollectBustEntry(
      entryId, [controller, entry = std::string(entryId), onResult](const PinataGrabResult& result) {
        // Grants alone are reported, and before the caller hears of the result, whose callback may
        // well remove the side gig.
        if (result.Granted) PinataSideGigAnalytics::SendCandyCollect(*controller, entry, result);
        if (onResult) onResult(result);
      });
}

void PinataSideGigTypeHandler::GrantBatUpgradeFromAd(std::string_view id, const Answer& onAnswer) {
  const Own controller = Find(id);
  const Answer answer = AnswerFor(controller, onAnswer);
  // Refused before anything is granted, so false from here means that no upgrade was booked.
  if (!controller || controller->HasEnded()) return answer(false);
  // GrantUpgrade runs inside the save, so what it books for the player is part of it. The answer
  // itself may come later.
  SaveRequests::SaveOnce("A golden bat", [&] { controller->GrantUpgrade(answer); });
}

}  // namespace Tovra
