/*
 * Works on the first live pinata, which each method looks up anew, so nothing is kept between
 * calls. Some methods write into its saved record and then raise an event about the change, while
 * the others pass its id to the handler. Draw shows the present values and calls the same methods
 * from its buttons.
 */
#include "tools/panels/PinataCheatUI.h"

#include <imgui.h>

#include <algorithm>

#include "game/Core/Events/SideGigEvents.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/SideGigs/SideGigManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tools::Panels {
namespace {

using namespace Tovra;

// Null without a handler or a live pinata, so each caller has to check.
PinataSideGigTypeHandler::Controller Current() {
  const auto pinatas = PinataSideGigTypeHandler::Instance();
  return pinatas ? pinatas->FindFirstLivePinataSideGig() : nullptr;
}

PinataSideGigState& RecordOf(const IPinataSideGigController& gig) {
  // The record is followed without a check, so the gig must have one in the saved game.
  return **PlayedGame::State()->Challenges->PinataSideGigs->States.Find(gig.Id());
}

std::vector<Engine::Ptr<PinataSideGigStatsGameSettings>> RotationOf(const IPinataSideGigController& gig) {
  const auto setting = PinataSideGigSettingsProvider::GetConfig(RecordOf(gig).BalanceId);
  // The type is only named here and the null setting is not followed: without a setting the list
  // is empty.
  return setting ? setting->Pinatas : decltype(setting->Pinatas)();
}

}  // namespace

void PinataCheatUI::TestSetTeamCandies(int candies) {
  const auto gig = Current();
  if (!gig) return;
  RecordOf(*gig).Team->TeamCandies = std::max(candies, 0);
  GameEvents::TriggerPinataSideGigTeamCandiesChanged(gig);
}

void PinataCheatUI::TestSetMinPinatasBusted() {
  const auto gig = Current();
  if (!gig) return;
  // This sets the count and does not add to it, so a higher one falls to the minimum.
  RecordOf(*gig).Pinata->PersonalBustCount = gig->Settings().MinPinatasBusted;
  GameEvents::TriggerPinataSideGigRefreshed();
}

void PinataCheatUI::ForceBustCurrentPinata() {
  if (const auto gig = Current()) PinataSideGigTypeHandler::Instance()->ForceBustCurrentPinata(gig->Id());
}

void PinataCheatUI::SetCurrentPinataIndex(int index) {
  const auto gig = Current();
  const int count = gig ? static_cast<int>(RotationOf(*gig).size()) : 0;
  // An empty rotation would mean a division by zero below.
  if (count == 0) return;
  // The remainder of a negative number is negative, so the count is added before the second one.
  // Of five pinatas, 5 leads to 0 and -1 to 4.
  RecordOf(*gig).Pinata->CurrentPinataIndex = (index % count + count) % count;
  // The damage was done to the pinata that hung before, so the chosen one starts whole.
  RecordOf(*gig).Pinata->DamageDone = 0;
  GameEvents::TriggerPinataSideGigRefreshed();
}

void PinataCheatUI::TickWhack(double seconds) {
  if (const auto gig = Current()) PinataSideGigTypeHandler::Instance()->TickWhack(gig->Id(), seconds);
}

void PinataCheatUI::RequestBat() {
  if (const auto gig = Current()) PinataSideGigTypeHandler::Instance()->RequestBat(gig->Id());
}

void PinataCheatUI::StartGoldenBatCooldown() {
  if (const auto gig = Current()) PinataSideGigTypeHandler::Instance()->StartGoldenBatCooldown(gig->Id());
}

void PinataCheatUI::RemoveGoldenBatAdCooldown() {
  if (const auto gig = Current()) PinataSideGigTypeHandler::Instance()->RemoveGoldenBatAdCooldown(gig->Id());
}

void PinataCheatUI::ForceExpire() {
  const auto gig = Current();
  if (!gig) return;
  for (const auto& row : SideGigManager::GetLiveSideGigs()) {
    // The calendar's row and the saved record each hold an end of their own, so both are moved.
    // The row is found by its key among all live gigs.
    if (row->Key == gig->Id()) row->EndTimestamp = TimeManager::Time() - 1;
  }
  RecordOf(*gig).EndTimestamp = TimeManager::Time();
  GameEvents::TriggerPinataSideGigRefreshed();
}

void PinataCheatUI::Draw() {
  const auto gig = Current();
  if (!gig) return ImGui::TextUnformatted("No pinata hangs.");
  int candies = gig->TeamCandies();
  // True only in a frame in which the number was changed, so the event is not raised all the time.
  if (ImGui::InputInt("Candy of the team", &candies, 100, 1000)) TestSetTeamCandies(candies);
  ImGui::Text("%d bursts of his own", gig->GetPlayerPinataBustCount());
  ImGui::SameLine();
  if (ImGui::Button("Enough for the gifts")) TestSetMinPinatasBusted();

  const auto rotation = RotationOf(*gig);
  // Read before the loop, so that a press marks the new choice only from the next frame on.
  const int current = RecordOf(*gig).Pinata->CurrentPinataIndex;
  for (int index = 0; index < std::ssize(rotation); index++) {
    if (ImGui::RadioButton(rotation[index]->Key.c_str(), index == current)) SetCurrentPinataIndex(index);
    ImGui::SameLine();
  }
  if (ImGui::Button("Burst it")) ForceBustCurrentPinata();
  constexpr double Step = 0.1;
  // The button is there only while a swing is active, and each press moves that on by a tenth of a
  // second.
  if (gig->IsWhackSwingActive() && ImGui::Button("Close the ring a little")) TickWhack(Step);
  if (ImGui::Button("One more bat")) RequestBat();
  ImGui::SameLine();
  ImGui::Text("%.0f seconds until a golden one", gig->GetGoldenBatAdCooldownRemaining());
  ImGui::SameLine();
  if (ImGui::Button("Wait")) StartGoldenBatCooldown();
  ImGui::SameLine();
  if (ImGui::Button("Now")) RemoveGoldenBatAdCooldown();
  // Stands last, as it ends the gig that the lines above read from.
  if (ImGui::Button("End the bash")) ForceExpire();
}

}  // namespace Tools::Panels
