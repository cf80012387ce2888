#pragma once

#include <functional>
#include <string_view>

namespace Tovra::GemSale {

// Takes the gems, hands over what they pay for and saves, in one step. Whoever lacks the gems is refused, and
// nothing changes.
bool Sell(int gems, std::string_view spentOn, std::string_view spendCategory,
          const std::function<void()>& deliver);

}  // namespace Tovra::GemSale
