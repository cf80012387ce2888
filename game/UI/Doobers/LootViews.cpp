/*
 * Fills two small loot views from game data: a customer's drop, and the card that a milestone
 * pays. Each shows a picture and a quantity written like "x3". They only set sprites, toggles and
 * text; the flight itself is run elsewhere.
 */
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/RarityFrames.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Doobers/CustomerLootDropUI.h"
#include "game/UI/Doobers/MilestoneLootCardDropDoober.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<CustomerLootDropUI> RegisteredCustomerLootDropUI;
const ComponentRegistration<MilestoneLootCardDropDoober> RegisteredMilestoneLootCardDropDoober;

void CustomerLootDropUI::Refresh() {
  // Without a drop or its loot entry the view keeps what it showed before.
  if (!LootDrop || !LootDrop->LootEntry()) return;
  // The icon is picked by the name of the enum value, so renaming a value changes what the toggle
  // is asked for.
  IconToggle->Show(EnumName(LootDrop->LootDropType()));
  ValueLabel->SetText("x" + std::to_string(LootDrop->DroppedValueFloor()));
}

void CustomerLootDropUI::Fields(FieldList& f) {
  f("iconToggle", IconToggle);
  f("valueLabel", ValueLabel);
}

void MilestoneLootCardDropDoober::ShowStrain(const StrainSetting& strain, int quantity) {
  _frame->SetSprite(RarityFrames::Lookup(strain.Rarity));
  _potImage->SetSprite(strain.PotSprite());
  _plantImage->SetSprite(strain.PlantImageSprite());
  _quantityLabel->SetText("x" + std::to_string(quantity));
}

// Sets only the frame, head and quantity. The plant and pot stay as they are, just as ShowStrain
// leaves the head.
void MilestoneLootCardDropDoober::ShowManager(const ManagerSetting& manager, int quantity) {
  _frame->SetSprite(RarityFrames::Lookup(manager.Rarity));
  _managerHeadIcon->SetSprite(manager.HeadSprite());
  _quantityLabel->SetText("x" + std::to_string(quantity));
}

void MilestoneLootCardDropDoober::Fields(FieldList& f) {
  f("moveDelayTime", MoveDelayTime);
  f("quantityLabel", _quantityLabel);
  f("frame", _frame);
  f("plantImage", _plantImage);
  f("potImage", _potImage);
  f("managerHeadIcon", _managerHeadIcon);
}

}  // namespace Tovra
