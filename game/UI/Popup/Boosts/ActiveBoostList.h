#pragma once

#include <string>
#include <vector>

#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// One reason why the player earns or grows more at the moment.
struct ActiveBoost {
  const Engine::Sprite* Icon = nullptr;
  std::string Description{};
  // Empty for what lasts.
  std::string TimeLeft{};
};

// A row of the list.
class ActiveBoostWidget final : public BaseComponent {
 public:
  void Show(const ActiveBoost& boost);
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _infoLabel, _timeLeftLabel;
  Engine::Ref<Engine::SceneObject> _timeRoot, _lastingRoot;
};

class ActiveBoostList final : public UIListController<ActiveBoostWidget, ActiveBoost> {
 public:
  // All that multiply the profit where the player stands, in the order of their kinds.
  static std::vector<ActiveBoost> OfProfit();
  static std::vector<ActiveBoost> OfGrowth();

  void Show(std::vector<ActiveBoost> boosts);

 private:
  std::vector<ActiveBoost> GetDataItems() override { return _boosts; }
  void RefreshDisplayItem(ActiveBoostWidget& row, const ActiveBoost& boost) override { row.Show(boost); }

  std::vector<ActiveBoost> _boosts;
};

}  // namespace Tovra
