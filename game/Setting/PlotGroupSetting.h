#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A row of tables in a grow room, which the player opens as one.
struct PlotGroupSetting : BaseNonComponent {
  enum class RequiredItemType { Manager, Strain, Nothing };

  void Fields(Engine::FieldList& f);

  // A variant's id is that of its row, "::" and a text of its own.
  bool IsVariant() const { return PlotGroupId.find("::") != std::string::npos; }
  bool Holds(int plotIndex) const {
    return plotIndex >= Index && std::int64_t{plotIndex} - Index < PlotCount;
  }
  // Counted from 1 among the rows of the current location; 0 for a row of another.
  int RoomNumber() const;
  RequiredItemType RequirementType() const;
  const Engine::Sprite* RequiredItemSprite() const;

  std::string PlotGroupId;
  // The index of its first table.
  int Index = 0;
  std::string LocationId;
  double Cost = 0;
  int TimeCost = 0;
  int PlotCount = 0;
  std::string LocationUnlockReq;
  // Available while this is at most the number of renovations plus one.
  int RenoUnlockReq = 0;
  // A manager or a strain that must be owned first.
  std::string RequiredItemId;
  int RequiredItemLevel = 0;
  bool HideGems = false;
  std::string AssignedConcentrateType;
  int AdValueOverride = 0;
};

}  // namespace Tovra
