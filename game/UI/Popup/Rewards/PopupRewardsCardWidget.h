#pragma once

#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Math/Color.h"
#include "engine/Scene/Component.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

class TransformToggle;
struct PopupRewardsCardWidgetModel;

// The face of a reward's card.
class PopupRewardsCardVisualWidget final : public Engine::Component {
 public:
  void Show(const PopupRewardsCardWidgetModel& card);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _background, _plate, _blur, _pot, _picture, _strip, _originIcon;
  Engine::Ref<Engine::Label> _amount;
  Engine::Ref<Engine::SceneObject> _originTag, _extraTag;
  // Of the amount's strip: for what has no rarity, and then by rarity.
  std::vector<Engine::Color> _stripColors;
};

// The bar of the cards that the player has of a strain or a manager.
class PopupRewardsCardCount final : public Engine::Component {
 public:
  // Green once he can raise it with all that he gets.
  void Show(const PopupRewardsCardWidgetModel& card, double owned);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _blueBar, _greenBar;
  Engine::Ref<Engine::Image> _blueFill, _greenFill;
  Engine::Ref<Engine::Label> _blueText, _greenText;
};

// What a card tells beside its face. The number that the player owns counts up from that before the reward.
class PopupRewardsCardInfoWidget final : public Engine::Component {
 public:
  // The card must last until the next is shown.
  void Show(const PopupRewardsCardWidgetModel& card);
  void CountUp();

  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowOwned(double owned);

  const PopupRewardsCardWidgetModel* _card = nullptr;
  Engine::Ref<Engine::Label> _title, _rarity, _effect, _duration, _owned;
  Engine::Ref<Engine::Image> _rarityBackground, _icon;
  Engine::Ref<PopupRewardsCardCount> _cardCount;
  Engine::Ref<Engine::SceneObject> _cardRoot, _resourceRoot, _ownedRoot;
  float _countSeconds = 1;
  bool _isCounting = false;
  float _counted = 0;
  // When the count was last heard.
  struct Tick {
    double Owned = 0;
    float Counted = 0;
  } _lastTick;
};

// The one card of a reveal, which shows each reward in turn.
class PopupRewardsCardWidget final : public Engine::Component {
 public:
  // Its back first.
  void Show(const PopupRewardsCardWidgetModel& card);
  // The new amount, and the ribbon for what is new to the player.
  void Celebrate(const PopupRewardsCardWidgetModel& card);
  void Leave();

  Engine::ClipPlayer& Clips() const;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<PopupRewardsCardVisualWidget> _front;
  Engine::Ref<PopupRewardsCardInfoWidget> _info;
  Engine::Ref<Engine::Image> _back, _banner;
  Engine::Ref<Engine::Label> _bannerText;
  Engine::Ref<TransformToggle> _particles;
  Engine::Ref<Engine::SceneObject> _strainUnlockedParticle, _rays;
};

}  // namespace Tovra
