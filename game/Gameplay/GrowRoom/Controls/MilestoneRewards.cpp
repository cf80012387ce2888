/*
 * Turns the milestone rewards of a table into pictures, both ahead of time as a marker and at the
 * moment they are reached. Both ways look up the sprite by drop type, and loot tables are handled
 * apart because what they hold is shown as a card. Celebrate pops up an icon, sends the reward
 * flying and plays the sound, and each of these can go on without the one before.
 */
#include "game/Gameplay/GrowRoom/Controls/MilestoneRewards.h"

#include "engine/Scene/Copy.h"
#include "game/Economy/Purchases/MilestonePay.h"
#include "game/Economy/Purchases/PlotMilestoneDrop.h"
#include "game/Gameplay/GrowRoom/MilestoneDooberTokin.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Doobers/DooberController.h"

namespace Tovra::MilestoneRewards {
namespace {

namespace Types = MilestoneDropTypes;

// Given to every flight below except that of a rolled loot reward.
constexpr float FlightDelay = 0.5f;
constexpr std::string_view BlankCard = "Icon-Card-Blank-Single";

// Null for a type that has no RewardKind, which both callers have to allow for. The icon may
// depend on the current location.
const Engine::Sprite* SpriteOf(std::string_view type) {
  if (type == Types::LootTable) return AssetManager::FindSprite(BlankCard);
  const RewardKind* kind = RewardKind::Find(type);
  return kind ? kind->Icon({}, BaseComponent::gameState()->CurrentLocationId) : nullptr;
}

// Judges the box by the first entry of its first table alone: if that is a strain card, the strain
// picture is shown whatever comes after it. Wherever the trail ends early, the blank card stands
// in.
std::string_view CardOf(const PlotMilestoneSetting& milestone) {
  // Has to come first, since the event state is used below without a check for null.
  if (!EventManager::CurrentKind().OpensMilestoneDrops) return BlankCard;
  const auto box =
      EventManager::CurrentLocationEventState()->GetMilestoneDropLootBoxById(milestone.mDropValueString);
  if (!box || box->BoxEntries.empty()) return BlankCard;
  const LootTableEntries table = box->BoxEntries.front()->LootTable();
  if (table.empty()) return BlankCard;
  if (table.front()->DropType == LootDropTypes::ManagerCard) return "Icon-Manager-Card-Single";
  return table.front()->DropType == LootDropTypes::StrainCard ? "Icon-Card-Single" : BlankCard;
}

void Fly(const PlotMilestoneDrop& drop, Engine::Vector2 from) {
  const auto icons = DooberController::Instance();
  if (!icons) return;
  const std::string& type = drop.DropType;
  if (type == Types::EventSkillPoint) icons->DropSkillPoints(drop.Amount, drop.Amount, from, {}, FlightDelay);
  if (type == Types::Tokin) icons->DropMilestoneTokin(drop.Amount, drop.Amount, from, FlightDelay);
  if (type == Types::Gem) icons->DropGems(drop.Amount, drop.Amount, from, {}, FlightDelay);
  if (type == Types::Gear) icons->DropGears(drop.Amount, drop.Amount, from, {}, FlightDelay);
  if (type != Types::LootTable) return;
  // A reward that has been rolled already flies as itself, and otherwise a plain milestone card
  // does.
  if (drop.LootReward) return icons->DropMilestoneLootCard(*drop.LootReward, drop.LootQuantity, from);
  icons->DropMilestoneCard(from, FlightDelay);
}

}  // namespace

const Engine::Sprite* MarkerFor(const PlotState& table) {
  const auto& milestone = table.NextLevelMilestone();
  if (!milestone) return nullptr;
  // The type comes from the pay worked out for this table, while the milestone itself serves to
  // look into its loot box.
  const MilestonePay pay = MilestonePay::Of(table, *milestone);
  return pay.Type == Types::LootTable ? AssetManager::FindSprite(CardOf(*milestone)) : SpriteOf(pay.Type);
}

void Celebrate(const PlotMilestoneDrop& drop, MilestoneDooberTokin& iconTemplate, Engine::Vector2 from) {
  // What a loot table has rolled shows a card of its own.
  if (const Engine::Sprite* sprite = drop.LootReward ? nullptr : SpriteOf(drop.DropType)) {
    // The copy goes under the template's own parent and is switched on by hand, so the template
    // can stay hidden. The sprite is set before the animation starts.
    MilestoneDooberTokin& icon = Engine::Instantiate(iconTemplate, *iconTemplate.Object().Parent());
    icon.Object().SetActive(true);
    icon.SetSprite(sprite);
    icon.PlayAnimation();
  }
  Fly(drop, from);
  SoundManager::Play("Milestone-Reached");
}

}  // namespace Tovra::MilestoneRewards
