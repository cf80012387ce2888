/*
 * Keeps the sign below the nest in step with the state of one country's golden chicken. ShowFor
 * binds a country and its art, and Refresh then picks a view and fills in the texts. Once started,
 * the widget also refreshes on the controllers' event and by the seconds left to the next egg.
 */
#include "game/UI/Popup/Map/MapGoldenChickenWidget.h"

#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Map/MapLandmarksCountryWidget.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {

using enum EMapGoldenChickenWidgetViews;

namespace {

const Engine::ComponentRegistration<MapGoldenChickenWidget> RegisteredMapGoldenChickenWidget;

}  // namespace

// The order matters: a reward that is ready wins over the plain unlocked view, and the purchase is
// considered last.
EMapGoldenChickenWidgetViews MapGoldenChickenWidget::ViewFor(std::string_view countryId) {
  if (GoldenChickenManager::IsGoldenChickenRewardReadyToClaim(countryId)) return UNLOCKED_READY_TO_CLAIM;
  if (GoldenChickenManager::IsGoldenChickenUnlocked(countryId)) return UNLOCKED_COOLDOWN;
  return GoldenChickenManager::CanPurchaseGoldenChicken(countryId) ? NOT_PURCHASED : UNAVAILABLE;
}

void MapGoldenChickenWidget::ShowFor(const std::string& countryId,
                                     Engine::Ref<MapGoldenChickenVisuals> visuals) {
  _countryId = countryId;
  _visuals = visuals;
  // A null reference hides the sign, and Refresh and Resized then do nothing.
  _root->SetActive(static_cast<bool>(visuals));
  Resized();
  Refresh();
}

void MapGoldenChickenWidget::Refresh() {
  if (!_visuals) return;
  const EMapGoldenChickenWidgetViews view = ViewFor(_countryId);
  // The view is chosen by the enumerator's name, so the names in the toggle must match those in
  // EnumNames.
  _views->Show(Engine::EnumName(view));
  // Relies on the order of the enum: both unlocked views stand last. A view added after them would
  // show the balloon too.
  _visuals->BalloonObject->SetActive(view >= UNLOCKED_COOLDOWN);
  const auto chicken = GoldenChickenManager::GetGoldenChickenController(_countryId);
  // Without a controller the labels keep their former texts.
  if (!chicken) return;
  _price->SetText(chicken->Setting().PriceFormatted());
  _timeLeft->SetText(
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(chicken->SecondsToEgg()), 2));
  _reward->SetText(NumberFormat::LetterSuffix(chicken->EggReward(), 1));
}

void MapGoldenChickenWidget::Started() {
  KeepFresh([this] { Refresh(); }, {GameEvents::OnGoldenChickenControllersRefresh,
                                    [this] { return GoldenChickenManager::SecondsToEgg(_countryId); }});
}

void MapGoldenChickenWidget::Resized() {
  if (_visuals) _visuals->PutOnRoot(*_root);
}

void MapGoldenChickenWidget::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("views", _views);
  f("priceLabel", _price);
  f("timeLeftLabel", _timeLeft);
  f("rewardLabel", _reward);
  f("Clicked", &MapGoldenChickenWidget::Clicked);
}

// Needs the visuals; without them ShowFor has hidden the root.
void MapGoldenChickenWidget::Clicked() { _visuals->OnButtonClicked(); }

}  // namespace Tovra
