/*
 * Ties a row of tables to its record keys and finds out what must be owned to open it. The record
 * holds a bare id for that, with no type beside it, so the type is found by searching the managers
 * and then the strains.
 */
#include "game/Setting/PlotGroupSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"

namespace Tovra {

void PlotGroupSetting::Fields(Engine::FieldList& f) {
  f("key", PlotGroupId);
  f("pi", Index);
  f("lo", LocationId);
  f("cc", Cost);
  f("tc", TimeCost);
  f("pc", PlotCount);
  f("lu", LocationUnlockReq);
  f("ru", RenoUnlockReq);
  f("rmi", RequiredItemId);
  f("rml", RequiredItemLevel);
  f("hgc", HideGems);
  f("con", AssignedConcentrateType);
  f("avo", AdValueOverride);
}

int PlotGroupSetting::RoomNumber() const { return GameSettingsManager::FindPlotGroupRoomNumber(PlotGroupId); }

PlotGroupSetting::RequiredItemType PlotGroupSetting::RequirementType() const {
  // Managers come first, so an id known as both a manager and a strain counts as a manager.
  if (GameSettingsManager::FindManager(RequiredItemId)) return RequiredItemType::Manager;
  return GameSettingsManager::FindStrain(RequiredItemId) ? RequiredItemType::Strain
                                                         : RequiredItemType::Nothing;
}

// RequirementType has just found the record, which is why the second look-up of the same id is
// used without a null check. Keep both on the same look-ups.
const Engine::Sprite* PlotGroupSetting::RequiredItemSprite() const {
  const RequiredItemType type = RequirementType();
  if (type == RequiredItemType::Manager)
    return GameSettingsManager::FindManager(RequiredItemId)->HeadSprite();
  if (type == RequiredItemType::Strain) return GameSettingsManager::FindStrain(RequiredItemId)->BudSprite();
  return nullptr;
}

}  // namespace Tovra
