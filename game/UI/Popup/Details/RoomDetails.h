#pragma once

#include "game/UI/Popup/Details/UpgradeScreen.h"

namespace Tovra {

class DispensaryStatsUI;
class ProcessingRoomStatsUI;
struct RoomState;

// The screen of one of the two rooms of the current location that have a level.
class RoomDetails : public UpgradeScreen {
 public:
  void OnShow() override;
  void Fields(Engine::FieldList& f);

 protected:
  RoomState& Room() const;
  void ShowStats(int levels) override;

 private:
  Standing standing() const final;
  int LevelsOfMax() const final;
  double PriceOf(int levels) const final;
  float ProgressAt(int level) const final;
  Prospect ProspectOf(int levels) const final;
  bool Buy(int levels) final;
  void MakeWayForManagers();

  Engine::Ref<Engine::SceneObject> _contentToHideIfManagersOpen, _isBottleneckRoot;
  Engine::Ref<Engine::Label> _tip;
};

// Sells the dispensary's levels.
class PopupDispensaryDetails final : public RoomDetails {
 public:
  void Fields(Engine::FieldList& f);

 private:
  ManagerRoles Role() const override { return ManagerRoles::Dispensary; }
  void ShowStats(int levels) override;

  Engine::Ref<DispensaryStatsUI> _statsUI;
};

// Sells the processing room's levels.
class PopupProcessingRoomDetails final : public RoomDetails {
 public:
  void Fields(Engine::FieldList& f);

 private:
  ManagerRoles Role() const override { return ManagerRoles::StockRoom; }
  void ShowStats(int levels) override;

  Engine::Ref<Engine::Label> _titleLabel;
  Engine::Ref<ProcessingRoomStatsUI> _statsUI;
};

}  // namespace Tovra
