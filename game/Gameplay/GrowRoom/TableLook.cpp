/*
 * Dresses a table from its plot's state and the location's skin. A milestone's sprite comes first
 * for the top, then the plot's override, then the skin's own tables. Lamp and light follow the
 * renovation count through this component's own lists. Whatever finds no entry keeps the look it
 * had.
 */
#include "game/Gameplay/GrowRoom/TableLook.h"

#include <algorithm>

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TableLook> RegisteredTableLook;

namespace {

// The last one also serves all later renovations.
template <class T>
const T& ForRenovation(const std::vector<T>& list, const PlotState& plot) {
  // Of three entries, counts 0, 1 and 2 take their own and 5 takes the last. The list must not be
  // empty, or the upper bound would be -1, so callers check that first.
  return list[std::clamp(plot.locationState()->PrestigeCount, 0, static_cast<int>(list.size()) - 1)];
}

const Sprite* MilestoneTable(const PlotState& plot, const LocationSkin& skin) {
  const auto& milestone = plot.CurrentLevelMilestone();
  if (!milestone || !milestone->MilestoneTableEnabled || milestone->MilestoneTable.empty()) return nullptr;
  for (const Sprite* sprite : skin.TableSpriteList) {
    if (sprite && sprite->Name == milestone->MilestoneTable) return sprite;
  }
  return AssetManager::FindSprite(milestone->MilestoneTable);
}

const Sprite* TableOfSkin(const PlotState& plot, const LocationSkin& skin) {
  if (const std::string& name = plot.plotSetting()->TableOverride; !name.empty()) {
    // The plot's name only decides that there is an override; the skin's sprite for it goes before
    // the one of that name. If neither exists the result is null, and the skin's list is not
    // tried.
    return skin.TableSpriteOverride ? skin.TableSpriteOverride : AssetManager::FindSprite(name);
  }
  return skin.TableSpriteList.empty() ? skin.TableSprite : ForRenovation(skin.TableSpriteList, plot);
}

}  // namespace

void TableLook::Apply(const PlotState& plot, const LocationSkin& skin) {
  const Sprite* top = MilestoneTable(plot, skin);
  if (!top) top = TableOfSkin(plot, skin);
  if (top) _table->SetSprite(top);
  if (!_lamps.empty()) _lamp->SetSprite(ForRenovation(_lamps, plot));
  if (!_lightColors.empty()) _light->SetColor(ForRenovation(_lightColors, plot));
}

void TableLook::Fields(FieldList& f) {
  f("table", _table);
  f("lamp", _lamp);
  f("light", _light);
  f("lamps", _lamps);
  f("lightColors", _lightColors);
}

}  // namespace Tovra
