#pragma once

#include <functional>
#include <string_view>

#include "engine/Core/Mortal.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

struct ManagerSetting;
struct StrainSetting;

// Offers to cover with gems what the player lacks. When they agree, the gems are spent, what is missing then
// is credited, the dialog closes and `retry` runs: once at most, and not at all when the owner is gone or the
// player stands in another location.
namespace Shortfall {

enum class Currency { Cash, Tokins, Gems, StrainCard, ManagerCard };

using Retry = std::function<void()>;

// For Cash, Tokins or Gems; the cost is the whole price. Missing gems only lead to the store and retry
// nothing. Without a country it is the current one's cash.
void Offer(const Engine::Mortal& owner, Currency currency, double cost, Retry retry = {},
           Engine::Ptr<CountryState> country = {});
// For a new place, which what waits in the country's towns helps to pay.
void OfferForPlace(const Engine::Mortal& owner, double cost, Retry retry, Engine::Ptr<CountryState> country);
// The cards that the next level lacks.
void OfferCards(const Engine::Mortal& owner, const StrainSetting& strain, Retry retry);
void OfferCards(const Engine::Mortal& owner, const ManagerSetting& manager, Retry retry);

// These tell the player when they are short. What is paid for is delivered and saved in the same step.
bool HasGems(int gems);
bool SpendGems(int gems, std::string_view spentOn, std::string_view spendCategory,
               const std::function<void()>& deliver);

}  // namespace Shortfall
}  // namespace Tovra
