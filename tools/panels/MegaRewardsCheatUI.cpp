/*
 * Shows the saved cooldowns of the mega rewards and the state of each trigger, with buttons that
 * change them. The removers write zeros straight into the saved state, while the buttons of a
 * single trigger go through its controller. Draw checks that the manager and the saved triggers
 * exist before DrawTrigger relies on them.
 */
#include "tools/panels/MegaRewardsCheatUI.h"

#include <imgui.h>

#include <string>

#include "engine/Records/EnumNames.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/MegaRewardManagerState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/panels/MarkedText.h"

namespace Tools::Panels {

using namespace Tovra;

namespace {

std::string Short(double seconds) {
  return seconds > 0 ? Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds)) : "0";
}

}  // namespace

void MegaRewardsCheatUI::RemoveForceCooldown() {
  RemoveGlobalCooldown();
  RemoveLastTimeShown();
}

void MegaRewardsCheatUI::RemoveGlobalCooldown() {
  // SavedTriggers can give null, so it is followed only after this check.
  if (MegaRewardManager::IsAvailable()) SavedTriggers()->Cooldown = 0;
}

void MegaRewardsCheatUI::RemoveLastTimeShown() {
  if (MegaRewardManager::IsAvailable()) SavedTriggers()->LastTimeShown = 0;
}

void MegaRewardsCheatUI::Draw() {
  const auto manager = MegaRewardManager::Instance();
  if (!manager || !SavedTriggers()) return ImGui::TextUnformatted("This game has no mega rewards.");
  const double untilForced = manager->GetTimeUntilForceTrigger();
  // Both waits must be over. With a cooldown of 0 but 30 seconds left until the force, the time is
  // shown instead.
  const bool isForced = SavedTriggers()->Cooldown <= 0 && untilForced <= 0;
  DrawMarkedText("Cooldown: " + Short(SavedTriggers()->Cooldown));
  DrawMarkedText(isForced ? "Ready to force trigger" : "Time until force: " + Short(untilForced));

  const bool isAvailable = MegaRewardManager::IsAvailable();
  if (!isAvailable)
    DrawMarkedText("<color=red>None are given: no partner is set, or the player has not come far enough.");
  // Grays out the buttons down to EndDisabled, those of each trigger included. The two calls must
  // pair up, so nothing may return between them.
  ImGui::BeginDisabled(!isAvailable);
  if (ImGui::Button("End the cooldown")) RemoveGlobalCooldown();
  ImGui::SameLine();
  if (ImGui::Button("Forget the last one")) RemoveLastTimeShown();
  ImGui::SameLine();
  if (ImGui::Button("Both")) RemoveForceCooldown();
  for (const auto& trigger : manager->GetMegaRewardTriggerControllers()) DrawTrigger(*trigger);
  ImGui::EndDisabled();
}

MegaRewardTriggerSubControllerState* MegaRewardsCheatUI::SavedTriggers() {
  const auto& saved = PlayedGame::State()->Business->MegaRewards;
  return saved ? saved->TriggerSubControllerState.Get() : nullptr;
}

void MegaRewardsCheatUI::DrawTrigger(MegaRewardTriggerController& trigger) {
  const std::string id(Engine::EnumName(trigger.Type()));
  const auto* state = SavedTriggers()->TriggerStates.Find(id);
  // A trigger without a saved record counts as having no cooldown.
  const double cooldown = state && *state ? (*state)->Cooldown : 0;
  // The buttons have the same labels for each trigger, and the library tells them apart only by
  // this id.
  ImGui::PushID(id.c_str());
  ImGui::Separator();
  DrawMarkedText(id);
  // The mark needs no end, since the next line starts in the usual color again. This call passes
  // false in each frame; only the Roll button passes true.
  DrawMarkedText(trigger.ShouldTrigger(false) ? "<color=green>Trigger" : "No trigger");
  DrawMarkedText(Format("Probability: {0}", trigger.GetCurrentProbability()));
  DrawMarkedText("Cooldown: " + Short(cooldown));
  DrawMarkedText(trigger.GetMegaRewardContent() ? "Reward Loaded" : "No reward loaded");
  if (ImGui::Button("Add probability")) trigger.AddProbability();
  ImGui::SameLine();
  if (ImGui::Button("Roll")) trigger.ShouldTrigger(true);
  ImGui::SameLine();
  // Takes off the whole rest that was read above: 90 seconds left are reduced by 90.
  if (ImGui::Button("End cooldown")) trigger.ReduceCooldown(cooldown);
  ImGui::SameLine();
  if (ImGui::Button("Show")) MegaRewardManager::ShowMegaRewardContentForTrigger(trigger.Type());
  ImGui::PopID();
}

}  // namespace Tools::Panels
