#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Server::Operator {

struct GoodsKind;

// What an operator gives away, written as "Gems=500,Crate2=1".
class Goods {
 public:
  // Throws with a message for him where it is nothing, or more than does a game good.
  explicit Goods(std::string_view text);

  // As the game reads them in a gift, and in a coupon, which holds fewer kinds.
  std::string ForGift() const;
  std::string ForCoupon() const;

 private:
  struct Part {
    const GoodsKind* Kind = nullptr;
    int Count = 0;
  };

  std::vector<Part> _parts;
};

}  // namespace Server::Operator
