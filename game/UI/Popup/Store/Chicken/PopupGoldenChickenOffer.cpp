/*
 * Offers a country's golden chicken for sale, with the income now and with her, the worth of her
 * eggs and her price. Open turns away a country whose chicken cannot be bought, and stores the
 * country and the source before showing, because the refresh and the analytics read them.
 * BuyClicked checks again, starts the purchase and closes the popup once it is reported as bought.
 */
#include "game/UI/Popup/Store/Chicken/PopupGoldenChickenOffer.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Popup/Store/Chicken/GoldenChickenCard.h"
#include "game/UI/Widgets/ChangeRow.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGoldenChickenOffer> RegisteredPopupGoldenChickenOffer;

using Language::Lookup;

constexpr std::string_view UiId = "golden_chicken_popup";

}  // namespace

void PopupGoldenChickenOffer::Open(const ScreenRequest& request) {
  // Leaving here means that a refused request neither marks the offer as seen nor reports a view.
  if (!GoldenChickenManager::CanPurchaseGoldenChicken(request.Key)) return;
  _countryId = request.Key;
  _source = request.Source;
  Show();
  GoldenChickenManager::OfferSeen();
  AnalyticsManager::Send("golden_chicken_offer_shown", {{"country", _countryId}, {"source", _source}});
  AnalyticsManager::SendIAPOfferView({UiId, "popup", _source},
                                     ProductLookups::FindGoldenChickenOffer(_countryId));
}

void PopupGoldenChickenOffer::OnBeforeShow() {
  // The income on show moves with the rates, so Refresh is tied to them.
  KeepFresh([this] { Refresh(); }, {Follow::Rates});
}

void PopupGoldenChickenOffer::OnHide() { AnalyticsManager::ResetOfferImpressionTimestamp(); }

void PopupGoldenChickenOffer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Card", _card);
  f("Income", _income);
  f("FirstEgg", _firstEgg);
  f("LaterEggsCaption", _laterEggsCaption);
  f("LaterEggs", _laterEggs);
  f("Price", _price);
  f("BuyClicked", &PopupGoldenChickenOffer::BuyClicked);
}

void PopupGoldenChickenOffer::BuyClicked() {
  // What was true in Open may have changed while the popup stood open, and an offer that no longer
  // holds closes it without a click being reported.
  if (!GoldenChickenManager::CanPurchaseGoldenChicken(_countryId)) return Hide();
  const auto& product = ProductLookups::FindGoldenChickenOffer(_countryId);
  // The click is reported before the purchase starts, and so counts whatever comes of it. A
  // purchase that fails leaves the popup open.
  AnalyticsManager::SendIAPOfferClick({UiId, "popup", _source}, product);
  // She introduces herself, wherever she was bought.
  IAPManager::BuyProductID(product->InAppProductId(), Showing(), [this](bool isBought) {
    if (isBought) Hide();
  });
}

void PopupGoldenChickenOffer::Refresh() {
  const auto chicken = GoldenChickenManager::GetGoldenChickenController(_countryId);
  // Without a controller there is nothing to show, and the lines below would have nothing to read
  // from.
  if (!chicken) return Hide();
  // The multiplier applies to the whole income of the country: at 3, an income of 200 a second
  // shows 200 now and 600 next.
  const double factor = chicken->Setting().ProfitBoostMultiplier;
  const double income = gameState()->FindOrCreateCountryState(_countryId)->ProfitPerSecond();
  _card->Show(*chicken);
  _income->SetIcon(CurrencySprite::OfCountry(_countryId));
  _income->Show({.Now = NumberFormat::LetterSuffix(income, 1),
                 .Next = NumberFormat::LetterSuffix(income * factor, 1),
                 .Meaning = Lookup("chicken-income-meaning",
                                   "What all your towns in this country earn together, now and with her.")});
  // True asks for the worth of the first egg and false for that of the later ones, so the two are
  // shown apart.
  _firstEgg->SetText(NumberFormat::LetterSuffix(chicken->WorthOfEgg(true), 1));
  _laterEggsCaption->SetText(Strings::Format(
      Lookup("chicken-later-eggs", "Then an egg every {0}"),
      {Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(chicken->SecondsPerEgg()))}));
  _laterEggs->SetText(NumberFormat::LetterSuffix(chicken->WorthOfEgg(false), 1));
  _price->SetText(chicken->Setting().PriceFormatted());
}

}  // namespace Tovra
