/*
 * Drives the steps at the first table: picking its strain, trimming buds until they are worth
 * enough, a message that runs out, and the wait for a milestone. The Step methods here run the
 * base first, then test their goal, and return right after NextTutorialStep so that no further
 * work is done for a step that is over. Until then they refresh the hand, the bars and the hints
 * from the present state, frame by frame. The steps at the table reach it through FirstTable.
 */
#include "game/UI/Tutorial/Steps/GrowingSteps.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Registrations.h"
#include "engine/Tweens/Tweens.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/PlotBuyButton.h"
#include "game/Gameplay/GrowRoom/ConveyorBud.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Strains/PickStrainList.h"
#include "game/UI/Popup/Strains/PopupPickStrainForPlot.h"
#include "game/UI/Tutorial/TutorialManager.h"
#include "game/Util/Followers.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/ScrollRectExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistrations<TutorialStep3, TutorialStep4, TutorialStep5, TutorialStep9,
                             TutorialStepWaitToUpgradeFirstStation>
    RegisteredTutorialStep3;

constexpr std::string_view Picker = "PopupPickStrainForPlot";
// So that the player sees what he has closed.
constexpr float SecondsToReopen = 0.6f;
// How long the player may leave things alone before he gets help: the list of strains scrolls
// back, or the hint where to tap appears.
constexpr double SecondsOfRest = 3;

// Plot 1 must be in the scene. It is looked up on each call, so no step holds on to a table from
// before.
PlotComponent& FirstTable() { return *GameScene::Instance()->FindPlot(1); }

// Null while the picker has no item to choose. The picker itself must exist, so TutorialStep3
// calls this only when it is on top.
Ref<SceneObject> FirstChoice() {
  const auto choice = FindBelow<PickStrainListItem>(PopupPickStrainForPlot::Instance()->Object());
  return choice ? FindNamed(choice->Object(), "Select") : nullptr;
}

// The cash is the country's, not the town's own, and it counts only once the room is automated.
bool CanReachMilestone(const GrowLocationState& location, const PlotState& table) {
  return location.GrowRoom->IsAutomated() &&
         location.countryState()->HasCash(table.GetNextMilestoneUpgradePrice());
}

}  // namespace

void TutorialStep3::OnStepExit() { Screens::Hide(Picker); }

void TutorialStep3::Step() {
  TutorialStepController::Step();
  // Tested first, or the code below could open the picker again for a table that already has its
  // strain.
  if (FirstTable().IsAssigned()) return NextTutorialStep();
  FollowFirstStrain->AimAt(IsOnTop(Picker) ? FirstChoice() : nullptr);
  // Without a target the hand is hidden: when the picker is closed, covered or still empty.
  HostRoot->SetActive(static_cast<bool>(FollowFirstStrain->Target));
  if (IsOnTop(Picker)) ScrollBack();
  // Nothing else in this step opens the picker, so this serves the first time as well as after the
  // player has closed it. It goes through the table's own button, as if he had pressed it.
  if (!Screens::IsAnyVisible() && PopupController::Instance()->TimeSincePopupHidden() > SecondsToReopen)
    FindBelow<PlotBuyButton>(FirstTable().Object(), Among::All)->ButtonClicked();
}

void TutorialStep3::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("HostRoot", HostRoot);
  f("FollowFirstStrain", FollowFirstStrain);
}

void TutorialStep3::ScrollBack() {
  const auto list = FindBelow<ScrollView>(PopupPickStrainForPlot::Instance()->Object());
  const double now = Clock::Current().RealTime();
  const float place = list->NormalizedPosition().Y;
  // Stores the new place and compares it with the old, so any movement starts the rest anew, as
  // does a finger that holds the list still. A list left at 0.4 at second 10 scrolls back at
  // second 13.
  const bool hasMoved = std::exchange(_listPlace, place) != place;
  if (hasMoved || list->IsDragging()) _listRestsSince = now;
  // At 1 the list is already where it would be sent.
  if (place >= 1 || now - _listRestsSince < SecondsOfRest) return;
  // Begins the wait again, so that the scroll is not ordered anew on the next frame, before the
  // list has moved.
  _listRestsSince = now;
  ScrollRectExtensions::ScrollTo(list, Axis::Vertical, 1, 0.5f);
}

void TutorialStep5::OnStepStart() {
  TutorialStepController::OnStepStart();
  // Count and bar start from nothing, also when the step is entered a second time.
  _coinsCollected = 0;
  ProgressFill->SetFillAmount(0);
  _buds = FirstTable().OnBudProduced.Subscribe(*this, &TutorialStep5::OnBudProduced);
  const auto strain = FirstTable().strainSetting();
  const std::string amount =
      NumberFormat::LetterSuffix(defaultSettings().TutorialCollectRequirement, 1, false);
  TitleLabel->SetText(Strings::Format(Language::Lookup("tutorial-intro-step5", "Trim ${0} worth of {1}"),
                                      {amount, strain ? std::string(strain->Name) : ""}));
}

void TutorialStep5::OnStepExit() {
  // Otherwise buds trimmed after the step would still add to the count and shake the bar.
  _buds.End();
  TriggerTutorialAnalyticsEvent("tap_buds_produced");
}

void TutorialStep5::Step() {
  TutorialStepController::Step();
  const double required = defaultSettings().TutorialCollectRequirement;
  // As the count starts at 0, a requirement of 0 ends the step here, before the division below.
  if (_coinsCollected >= required) return NextTutorialStep();
  ValueLabel->SetText(NumberFormat::LetterSuffix(_coinsCollected, 1, false) + '/' +
                      NumberFormat::LetterSuffix(required, 1, false));
  const float reached = ProgressFill->FillAmount() + ProgressBarSpeed * Clock::Current().SmoothFrameSeconds();
  // The bar glides but never runs ahead of the count: with 50 of 200 collected it stops at 0.25,
  // which at a speed of 1 takes it a quarter of a second from empty.
  ProgressFill->SetFillAmount(std::min(reached, static_cast<float>(_coinsCollected / required)));
  TapHighlightObject->SetActive(!IsScrollingCamera() && FirstTable().TimeSinceTapped() > SecondsOfRest);
}

void TutorialStep5::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("TitleLabel", TitleLabel);
  f("ValueLabel", ValueLabel);
  f("ProgressFill", ProgressFill);
  f("ProgressBarSpeed", ProgressBarSpeed);
  f("TapHighlightObject", TapHighlightObject);
}

void TutorialStep5::OnBudProduced(ConveyorBud& bud) {
  // What the table produces without a tap is not counted.
  if (!bud.IsBudFromTap) return;
  _coinsCollected += bud.ProductionValue;
  SceneObject& bar = *ProgressFill->Object().Parent();
  // Quick taps arrive while the last punch still runs. Stopping it and resetting the scale lets
  // the next one start from the true size, so the bar does not grow or shrink bit by bit.
  Tweens::Kill(bar);
  bar.transform().SetScale({1, 1});
  PunchScale(bar, 0.2f, 0.25f);
}

void TutorialStep9::Tapped(const Touch& touch) {
  // An early tap is dropped altogether, so the sentence cannot vanish before it has been up for
  // MinTimeInStep.
  if (TimeSinceStepStarted > MinTimeInStep) TutorialStepController::Tapped(touch);
}

void TutorialStep9::Step() {
  TutorialStepController::Step();
  // Comes before the division, so a delay of 0 ends the step at once. With a delay of 4, the mask
  // stands at 0.75 after one second.
  if (TimeSinceStepStarted >= DelayUntilNextState) return NextTutorialStep();
  if (StepProgressMask) StepProgressMask->SetFillAmount(1 - TimeSinceStepStarted / DelayUntilNextState);
}

void TutorialStep9::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("DelayUntilNextState", DelayUntilNextState);
  f("MinTimeInStep", MinTimeInStep);
  f("StepProgressMask", StepProgressMask, FieldOption::MayBeAbsent);
}

void TutorialStepWaitToUpgradeFirstStation::OnStepStart() {
  TutorialStepController::OnStepStart();
  // Also serves as the memory of whether the step shows. It is set together with hiding the
  // children, so that Step sees the first showing as a change.
  SetCameraPosition = false;
  Quelmar::QuelmarTransformExtensions::SetChildrenActive(&Object(), false);
}

void TutorialStepWaitToUpgradeFirstStation::Step() {
  TutorialStepController::Step();
  const PlotState& table = *FirstTable().plotState();
  const auto& milestone = table.CurrentLevelMilestone();
  // Asked whether or not the step shows, so an upgrade made unprompted ends it too.
  if (milestone && milestone->Level >= 2) return NextTutorialStep();
  // The cash may go elsewhere, and then the player has to get to the other rooms.
  const bool isShown = CanReachMilestone(*locationState(), table);
  // Set on each frame, while the children are switched only when the answer changes. At a price of
  // 100, a player with 120 sees the step, and if he spends 50 elsewhere it hides again.
  TutorialManager::IsTutorialStepActive = isShown;
  if (std::exchange(SetCameraPosition, isShown) != isShown)
    Quelmar::QuelmarTransformExtensions::SetChildrenActive(&Object(), isShown);
}

}  // namespace Tovra
