#pragma once

#include <memory>
#include <vector>

#include "game/Core/BaseComponent.h"

namespace Tovra {

struct TrackedStrainValues;

// Shows the processing room's stock as a heap of buds, its children, mixed like the strains that went in.
class ProcessingBinController final : public BaseComponent {
 public:
  ProcessingBinController();
  ~ProcessingBinController() override;

  // From 0 to 1.
  float Fill() const { return _fill; }
  double MaxFill() const;
  // That of any bud in the heap.
  const Engine::Sprite* RandomBudSprite() const;

  // For the picture only: whoever delivers also raises the room's balance.
  void AddBud(const Engine::Sprite* budSprite, double value);
  // Mixes the heap anew from what the location makes.
  void Reset();

  void Started() override;
  void Step() override;

 private:
  void FindBuds();
  void OnLocationChanged();
  void RefreshStrainStatsFromRooms();
  void RefreshBudImages();
  void RefreshConcentrateImages();

  std::unique_ptr<TrackedStrainValues> _strainStats;
  std::vector<Engine::Ref<Engine::SpriteRenderer>> _buds;
  const Engine::Sprite* _plainBud = nullptr;
  float _fill = 0;
  double _balanceLastRefresh = -1;
};

}  // namespace Tovra
