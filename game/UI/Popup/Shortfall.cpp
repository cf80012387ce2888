/*
 * Describes what the player lacks as a Shortage and hands it to the lazy purchase dialog, together
 * with the retry and the owner it depends on. The Offer functions differ in how they fill in that
 * record; HasGems and SpendGems check the balance first and offer only on a lack.
 */
#include "game/UI/Popup/Shortfall.h"

#include "game/Setting/Lookups/PriceLookups.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Store/GemSale.h"
#include "game/State/TheGame.h"
#include "game/UI/Popup/Purchase/PopupLazyPurchase.h"

namespace Tovra::Shortfall {
namespace {

// Without a dialog nothing opens and the retry is dropped, so callers must not count on it
// running.
void Open(const Engine::Mortal& owner, Shortage shortage, Retry retry) {
  if (const auto dialog = PopupLazyPurchase::Instance()) {
    dialog->ShowLazyPurchase(std::move(shortage), {owner, std::move(retry)});
  }
}

}  // namespace

void Offer(const Engine::Mortal& owner, Currency currency, double cost, Retry retry,
           Engine::Ptr<CountryState> country) {
  // For gems an empty retry replaces the caller's, even if one was given.
  Open(owner,
       {.Type = currency, .Cost = cost, .Country = country ? country : TheGame().CurrentCountryState()},
       currency == Currency::Gems ? Retry() : std::move(retry));
}

void OfferForPlace(const Engine::Mortal& owner, double cost, Retry retry, Engine::Ptr<CountryState> country) {
  Open(owner, {.Type = Currency::Cash, .Cost = cost, .Country = std::move(country), .IsForPlace = true},
       std::move(retry));
}

// The state is created if the player has never had this card, so the dialog has one to refer to.
void OfferCards(const Engine::Mortal& owner, const StrainSetting& strain, Retry retry) {
  Open(owner,
       {.Type = Currency::StrainCard,
        .Cost = PriceLookups::FindGemCostForStrainCard(strain),
        .Card = TheGame().FindOrCreateStrainState(strain.Key)},
       std::move(retry));
}

void OfferCards(const Engine::Mortal& owner, const ManagerSetting& manager, Retry retry) {
  Open(owner,
       {.Type = Currency::ManagerCard,
        .Cost = PriceLookups::FindGemCostForManagerCard(manager),
        .Card = TheGame().FindOrCreateManagerState(manager.Key)},
       std::move(retry));
}

// With 30 gems and a price of 50 it offers for the whole 50, not the missing 20, and returns
// false. The dialog itself serves as owner, as there is no caller's object to tie the offer to.
bool HasGems(int gems) {
  if (TheGame().Gems() >= gems) return true;
  if (const auto dialog = PopupLazyPurchase::Instance()) Offer(*dialog, Currency::Gems, gems);
  return false;
}

bool SpendGems(int gems, std::string_view spentOn, std::string_view spendCategory,
               const std::function<void()>& deliver) {
  // The sale is not attempted when gems are short, so nothing is delivered then. The result is
  // that of the sale, not just of the check.
  return HasGems(gems) && GemSale::Sell(gems, spentOn, spendCategory, deliver);
}

}  // namespace Tovra::Shortfall
