/*
 * Carries out what the rules ask for by passing it on to the screens, toasts, sounds, flying
 * rewards, map and floor of the running scene. Queries such as MayShowIdleIncome go further: they
 * weigh which screens are visible and build on one another to settle whether something may come
 * now, later or never. Some targets are checked for existence first, while others are taken for
 * granted and must stand before the call.
 */
#include "game/Boot/ScenePresentation.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Ads/AdManager.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GoodsInFlight.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/OutdoorScene/LocationIntro.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Cards/BoostToast.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Messages/ToastManager.h"
#include "game/UI/Popup/IdleIncome/PopupIdleIncome.h"
#include "game/UI/Popup/Map/SingleCountryMapPopup.h"
#include "game/UI/Popup/Prompts/PopupLocationLoading.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "game/UI/Popup/Rewards/PopupRewardsModel.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"
#include "game/UI/Tutorial/TutorialRoot.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ScenePresentation> RegisteredScenePresentation;

constexpr std::string_view MustBeOnline = "PopupMustBeOnline";
constexpr std::string_view TravelScreen = "PopupLocationLoading";

bool IsAnyVisible(std::initializer_list<std::string_view> screens) {
  return std::ranges::any_of(screens, Screens::IsVisible);
}

// Such a lesson ends with its screen, while one on the floor waits below.
bool IsTaughtOnScreen() {
  const auto root = TutorialRoot::Instance();
  // A step with an empty Place names no screen and is passed over, as is one that is not due or
  // whose screen is not up.
  return root && std::ranges::any_of(Engine::FindAllBelow<LessonStep>(root->Object()), [](const auto& step) {
           return step->IsDue() && !step->Place.empty() && Screens::IsVisible(step->Place);
         });
}

}  // namespace

bool ScenePresentation::CanShowMustBeOnline() const { return !Screens::IsVisible(MustBeOnline); }

void ScenePresentation::ShowMustBeOnline() { Screens::Show(MustBeOnline); }

bool ScenePresentation::IsCountryMapShowing() const {
  // Asked in every frame, also while the map has not been built.
  const Service<SingleCountryMapPopup> map;
  return map && map->IsVisible();
}

// The station's popup counts whichever station it is for, but the map only when it stands at this
// id.
bool ScenePresentation::IsPowerStationShowing(std::string_view stationId) const {
  return Screens::IsVisible("PowerStationPopup") ||
         (IsCountryMapShowing() && SingleCountryMapPopup::Instance()->CurrentCountryId() == stationId);
}

void ScenePresentation::ResetCamera() { _camera->ReturnToStart(); }

void ScenePresentation::RefreshPlot(int index, bool workersChanged) {
  const Engine::Ref<PlotComponent> plot = GameScene::Instance()->FindPlot(index);
  // An index without a plot is passed over quietly.
  if (!plot) return;
  // The workers have to go before the refresh, which then builds on a plot without them. When they
  // have not changed, they are left in place.
  if (workersChanged) plot->RemoveWorkers();
  plot->Refresh();
}

// The goods are not touched here: whoever listens to the event settles them.
void ScenePresentation::SettleGoods() { GoodsInFlight::OnSettle.Raise(); }

bool ScenePresentation::IsActionMarkerInCooldown() const {
  return ActionMarkerInScene::Instance()->IsInCooldown();
}

void ScenePresentation::PlayMusic() {
  // Without a sound manager the request is dropped, not kept for later.
  if (SoundManager::Instance()) SoundManager::Instance()->PlayMusic();
}

void ScenePresentation::PlaySound(std::string_view name) { SoundManager::Play(name); }

void ScenePresentation::RefreshTopConveyorSpeed() { GameScene::Instance()->GrowRoom->SetTopConveyorSpeed(); }

void ScenePresentation::ShowBoostToast(const BoostToast& toast) {
  ToastManager::Instance()->CreateToast(toast.IconSprite(), toast.Text);
}

void ScenePresentation::HideAllPopups() { Screens::HideAll(); }

void ScenePresentation::HideCountryMap() {
  // The query also covers a map that has not been built, so Instance is followed only when there
  // is one.
  if (IsCountryMapShowing()) SingleCountryMapPopup::Instance()->Hide();
}

void ScenePresentation::ShowMessage(std::string_view text) { OverlayMessageManager::Instance()->Show(text); }

bool ScenePresentation::ShowScreen(std::string_view name, std::string_view key, std::string_view source) {
  return Screens::Show(name, {.Key = std::string(key), .Source = std::string(source)});
}

bool ScenePresentation::HasScreen(std::string_view name) const { return Screens::Exists(name); }

bool ScenePresentation::ShowAlert(std::string_view title, std::string_view text) {
  return Screens::Show("PopupMessage", {.Title = std::string(title), .Text = std::string(text)});
}

void ScenePresentation::DropCash(int count) { DooberController::Instance()->DropCash(0, count, {}); }

void ScenePresentation::FlyReward(const RewardFlight& flight) {
  if (DooberController::Instance()) DooberController::Instance()->DropReward(flight);
}

void ScenePresentation::TellOfEventGoal(const EventRewardSetting& reward) {
  const auto drops = reward.Rewards();
  // The first reward lends the toast its icon. With no rewards, the toast is made with a null
  // icon.
  const EventRewardDrop* first = drops.empty() ? nullptr : drops.front().Get();
  ToastManager::Instance()->CreateToast(first ? first->IconSprite() : nullptr,
                                        Language::Lookup("event-goal-completed", "Event Goal Cleared!"));
  SoundManager::Play("Goal-Completed");
  // The two checks are independent, so a reward with both a trophy and a strain drops both.
  if (reward.AwardsTrophy()) DooberController::Instance()->DropTrophy(reward, {});
  if (reward.AwardsStrain()) DooberController::Instance()->DropEventStrain(reward, {});
}

// Returns false when the source yields no cards. Then no popup shows and onHide is not called from
// here, so a caller that goes on in onHide has to look at the result.
bool ScenePresentation::ShowRewards(const RewardsSource& source, const std::function<void()>& onHide) {
  auto model = std::make_unique<PopupRewardsModel>(source);
  if (model->Cards.empty()) return false;
  PopupRewards::Instance()->ShowForModel(std::move(model), onHide);
  return true;
}

void ScenePresentation::IntroduceLocation(std::string_view locationId) {
  LocationIntro::Instance()->Introduce(locationId);
}

// The flag travels in the screen's Number: 1 when the layout was kept, else 0.
void ScenePresentation::CelebrateRenovation(std::string_view locationId, bool keptLayout) {
  Screens::Show("PopupPrestigeCelebration",
                {.Key = std::string(locationId), .Number = keptLayout ? 1.0 : 0.0});
}

// The boot and travel screens block without exception. Otherwise, while the screen named by
// exceptFor is visible the answer is false, even if others are open beside it. An empty name makes
// any visible screen count.
bool ScenePresentation::IsScreenInTheWay(std::string_view exceptFor) const {
  if (PreloaderScene::Instance() || IsTravelScreenShowing()) return true;
  return Screens::IsAnyVisible() && (exceptFor.empty() || !Screens::IsVisible(exceptFor));
}

// The checks for Later come before the one for Never. With PopupPayment and PopupForceUpgrade both
// visible the answer is Later, and it turns to Never once the payment is gone and the upgrade
// screen remains.
Presentation::Leave ScenePresentation::MayGivePendingReward() const {
  // The arrival closes all screens.
  if (PreloaderScene::Instance() || IsTravelScreenShowing()) return Leave::Later;
  // It would end with all screens, and the player would have watched in vain.
  if (AdManager::IsWaitingForRewardedVideo()) return Leave::Later;
  // What was just paid for is shown in full, and an earlier absence before the next one.
  if (IsAnyVisible({MustBeOnline, "PopupPrivacyAgreement", "PopupPayment", "PopupRewards",
                    "PopupPurchaseSummary", "PopupIdleIncome"}))
    return Leave::Later;
  return IsAnyVisible({"PopupForceUpgrade"}) ? Leave::Never : Leave::Now;
}

// Adds its own reasons to wait and leaves the rest to the rule for pending rewards, so each screen
// that holds back a reward holds back the idle income as well, and Never can come from there.
Presentation::Leave ScenePresentation::MayShowIdleIncome() const {
  // It would close what the player is being told or taught.
  if (IsTaughtOnScreen() || IsAnyVisible({"PopupGenericAlert", "PopupMessage"})) return Leave::Later;
  return MayGivePendingReward();
}

void ScenePresentation::ShowIdleIncome(const Timestep& timeAway) {
  PopupIdleIncome::Instance()->ShowForTimestep(timeAway, {}, true);
}

// Key carries the location, Text its name, and Number is 1 for a renovation and 0 for a journey.
void ScenePresentation::ShowTravelScreen(std::string_view locationId, std::string_view name,
                                         bool isRenovation) {
  Screens::Show(
      TravelScreen,
      {.Key = std::string(locationId), .Number = isRenovation ? 1.0 : 0.0, .Text = std::string(name)});
}

bool ScenePresentation::IsTravelScreenFadingIn() const {
  return PopupLocationLoading::Instance()->IsFading();
}

void ScenePresentation::SetTravelProgress(float progress) {
  PopupLocationLoading::Instance()->SetProgressBarProgress(progress);
}

void ScenePresentation::HideTravelScreen() { Screens::Hide(TravelScreen); }

bool ScenePresentation::IsTravelScreenShowing() const { return Screens::IsVisible(TravelScreen); }

// From here on, code that knows only the Presentation interface reaches the scene through its
// service.
void ScenePresentation::Created() { Service<Presentation>::Register({*this, *this}); }

// The field is called DraggableCamera, unlike the member. ResetCamera follows the reference
// unchecked, so it must have been filled by then.
void ScenePresentation::Fields(Engine::FieldList& f) { f("DraggableCamera", _camera); }

}  // namespace Tovra
