#pragma once

#include <string>
#include <vector>

#include "game/Managers/Rewards/RewardsSource.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// One thing that a deal gives.
struct DealRewardInfo {
  const Engine::Sprite* Icon = nullptr;
  std::string Description{};
  std::string Quantity{};
};

class DealRewardRow final : public BaseComponent {
 public:
  void Show(const DealRewardInfo& reward);
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _descriptionLabel, _quantityLabel;
};

// All that a deal gives, below each other.
class DealRewardList final : public UIListController<DealRewardRow, DealRewardInfo> {
 public:
  // Those that are known before they are paid for.
  static std::vector<DealRewardInfo> InfosOf(const RewardsSource& source);

  std::vector<DealRewardInfo> Rewards;

 private:
  std::vector<DealRewardInfo> GetDataItems() override { return Rewards; }
  void RefreshDisplayItem(DealRewardRow& row, const DealRewardInfo& reward) override { row.Show(reward); }
};

}  // namespace Tovra
