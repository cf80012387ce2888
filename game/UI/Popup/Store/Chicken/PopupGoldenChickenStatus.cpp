/*
 * Shows how a country's golden chicken is doing: what she has brought in, whether an egg is ready,
 * and how long the next one takes. Open accepts only a country whose chicken is unlocked, and
 * stores its id for the refresh and the claim. CollectClicked claims the reward and plays the
 * effects, but repaints nothing itself, as that is left to the refresh set up in OnBeforeShow.
 */
#include "game/UI/Popup/Store/Chicken/PopupGoldenChickenStatus.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Store/Chicken/GoldenChickenCard.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGoldenChickenStatus> RegisteredPopupGoldenChickenStatus;

constexpr int FlyingCashCount = 15;

}  // namespace

void PopupGoldenChickenStatus::Open(const ScreenRequest& request) {
  if (!GoldenChickenManager::IsGoldenChickenUnlocked(request.Key)) return;
  _countryId = request.Key;
  Show();
  AnalyticsManager::Send("golden_chicken_status_shown",
                         {{"country", _countryId}, {"source", request.Source}});
}

void PopupGoldenChickenStatus::OnBeforeShow() {
  // Two things drive the refresh: the event for changed controllers, and the seconds to the next
  // egg, which keep the countdown moving.
  KeepFresh([this] { Refresh(); }, {GameEvents::OnGoldenChickenControllersRefresh,
                                    [this] { return GoldenChickenManager::SecondsToEgg(_countryId); }});
}

void PopupGoldenChickenStatus::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Card", _card);
  f("EggToggle", _eggToggle);
  f("Collected", _collected);
  f("Reward", _reward);
  f("TimeLeft", _timeLeft);
  f("Progress", _progress);
  f("CashIcons", _cashIcons);
  f("CollectClicked", &PopupGoldenChickenStatus::CollectClicked);
}

void PopupGoldenChickenStatus::CollectClicked() {
  const double reward = GoldenChickenManager::ClaimReward(_countryId);
  // The claim comes first and its result decides. With nothing to collect, as on a second tap,
  // there is no sound and no flying cash. Written this way round, the test also stops a value that
  // is not a number.
  if (!(reward > 0)) return;
  SoundManager::Play("Egg-Crack");
  SoundManager::Play("Cash-Collect");
  // The cash flies out from where the egg is, in 15 pieces, whatever the amount.
  DooberController::Instance()->DropCash(reward, FlyingCashCount, _eggToggle->transform().WorldPosition(), {},
                                         _countryId);
}

void PopupGoldenChickenStatus::Refresh() {
  const auto chicken = GoldenChickenManager::GetGoldenChickenController(_countryId);
  if (!chicken) return Hide();
  _card->Show(*chicken);
  for (const auto& icon : _cashIcons) icon->SetSprite(CurrencySprite::OfCountry(_countryId));
  _collected->SetText(NumberFormat::LetterSuffix(chicken->CashGenerated(), 1));
  // A laid egg goes before the countdown. With no egg, 90 seconds left shows Growing, and 0
  // seconds left shows Waiting.
  _eggToggle->Show(chicken->HasEgg() ? "Laid" : chicken->SecondsToEgg() > 0 ? "Growing" : "Waiting");
  _reward->SetText(NumberFormat::LetterSuffix(chicken->EggReward(), 1));
  _timeLeft->SetText(
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(chicken->SecondsToEgg())));
  _progress->SetFillAmount(chicken->EggProgress());
}

}  // namespace Tovra
