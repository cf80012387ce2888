// What the list of a team's gifts shows against what the player then has.
#include "engine/Scene/Search.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/UI/Popup/SideGigs/PinataRows.h"
#include "game/UI/Popup/SideGigs/PinataSheets.h"
#include "tools/lab/Promises/Promise.h"
#include "tools/lab/Promises/Wealth.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

const Promise TeamGifts([](Session& session, Ledger& ledger) {
  if (EventManager::IsCurrentLocationEvent()) return;
  // A side gig made up for this check. Its setting lives only as long as this function, and its
  // key ties together the record, the screen and the removal at the end.
  SideGigSetting bash;
  bash.Key = "promised";
  bash.SideGigBalanceId = "bash";
  bash.EndTimestamp = TimeManager::Time() + 3600;
  const auto record = Engine::MakePtr<PinataSideGigState>();
  record->Team->TeamId = "lab";
  record->Team->TeamCandies = 1'000'000;
  record->Pinata->PersonalBustCount = 2;
  auto& bashes = State().Challenges->PinataSideGigs;
  // The reference reaches into the saved state, so a manager state created here becomes part of
  // it.
  if (!bashes) bashes = Engine::MakePtr<PinataSideGigManagerState>();
  // The record is stored under the key before the controller and the screen are asked for it.
  bashes->States.Set(bash.Key, record);
  PinataSideGigTypeHandler& pinatas = *PinataSideGigTypeHandler::Instance();
  pinatas.EnsureController(bash);
  Screens::Show("PopupPinataRewards", {.Key = bash.Key});
  const Wealth said =
      ReadRewardsOf(*Engine::FindBelow<PinataRewardList>(PopupPinataRewards::Instance()->Object()));
  // Taken after the list is read and right before the claim, so that only the claim can add to the
  // gain. No game time passes before the comparison, so the gifts must be there as soon as the
  // click returns.
  const Wealth before = WealthAtHome();
  PopupPinataRewards::Instance()->OnClaimClicked();
  ExpectGain(ledger, "team's gifts", "the Backyard Bash", said, before);
  Promise::CloseScreens(session);
  pinatas.RemoveSideGig(bash.Key);
});

}  // namespace
}  // namespace Tools::Lab
