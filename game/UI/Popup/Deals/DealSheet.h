#pragma once

#include <functional>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/Deals/DealRewardList.h"

namespace Tovra {

class Popup;

// Something that one sheet sells, for money or for gems.
struct Deal {
  Engine::Ptr<IAPInfoSetting> Product;
  std::string Title{};
  std::string Text{};
  const Engine::Sprite* Picture = nullptr;
  std::vector<DealRewardInfo> Rewards{};
  // Asked again at the press.
  std::function<bool()> IsOnOffer;
  // 0 for one that stays.
  std::function<double()> SecondsLeft = [] { return 0.0; };
  // Where the player came from, and what sells it to him, for analytics.
  std::string Source{};
  std::string UiId{};
  // Of which it is the premium pass.
  std::string EventId{};
  // The price, and what pays and delivers it. False when that was refused.
  int Gems = 0;
  std::function<bool()> BuyForGems{};
};

// What all screens that sell a deal have in common. It belongs on an object within the screen.
class DealSheet final : public BaseComponent {
 public:
  // The screen closes once the deal is bought.
  void Show(Popup& screen, Deal deal);
  double SecondsLeft() const;
  // To be called whenever that changes. The screen closes with the deal's end.
  void ShowTimeLeft();

  void Buy();

  void Disabled() override;
  void Fields(Engine::FieldList& f);

 private:
  void End();

  Engine::Ref<Popup> _screen;
  Deal _deal;

  Engine::Ref<Engine::Label> _titleLabel, _textLabel, _priceLabel, _timeLabel;
  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<Engine::SceneObject> _timer, _gemIcon;
  Engine::Ref<DealRewardList> _rewards;
};

}  // namespace Tovra
