/*
 * Keeps the strains it is handed and refreshes the list; when an item is to be drawn, it gives the
 * card its strain and has the card redraw itself.
 */
#include "game/UI/Popup/Places/StrainCardRow.h"

#include "game/Setting/StrainSetting.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"

namespace Tovra {

const Engine::ComponentRegistration<StrainCardRow> RegisteredStrainCardRow;

void StrainCardRow::Show(std::vector<Engine::Ptr<StrainSetting>> strains) {
  _strains = std::move(strains);
  Refresh();
}

void StrainCardRow::RefreshDisplayItem(StrainInfoComponent& card, const Engine::Ptr<StrainSetting>& strain) {
  card.strainSetting = strain;
  card.Refresh();
}

}  // namespace Tovra
