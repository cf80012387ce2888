/*
 * Sends icons flying over the screen when something is earned. The Drop methods choose settings,
 * kind, picture, count and target, and start a flight in _flights, which keeps count of icons and
 * amounts in the air. Currency and Pictures fill in what several of them share, and FlyCard builds
 * the loot cards, which are whole objects instead of icons. DropReward takes a ready description
 * and routes it to the fitting method. The late step moves the flights on, and disabling ends
 * them.
 */
#include "game/UI/Doobers/DooberController.h"

#include "engine/Core/Clock.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/RewardFlight.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Doobers/DooberFlights.h"
#include "game/UI/Doobers/MilestoneLootCardDropDoober.h"
#include "game/Util/SafeConvert.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistration<DooberController> RegisteredDooberController;

constexpr std::string_view Ping = "Glass-Ping";
constexpr std::string_view Clink = "Coin-Single";
constexpr std::string_view Swipe = "Swipe-Plant-Collect";
// Cards and plants need more room than coins to be told apart.
constexpr float PictureScale = 1.5f;
constexpr float GoodsScale = 0.8f;

const Sprite* Named(std::string_view name) { return AssetManager::FindSprite(name); }
const Sprite* PictureOf(ERewardType type) { return RewardKind::Of(type).Icon({}, {}); }

// A single icon stays where it was earned.
float RadiusFor(int count) { return count > 1 ? 90 : 1; }

// Fills the drop by position: settings, kind, picture, total, count, start, target, delay, scale,
// radius, sound. Tokins clink and other kinds ping. The radius follows the count: 1 for a single
// icon, 90 for six.
DooberDrop Currency(const DooberSettings& settings, DooberKind kind, const Sprite* sprite, double total,
                    int count, Vector2 from, Ref<SceneObject> target, float delay) {
  const std::string_view sound = kind == DooberKind::Tokins ? Clink : Ping;
  return {&settings, kind, sprite, total, count, from, target, delay, 1, RadiusFor(count), sound};
}

// The total is 0, so the count says only how many pictures fly and no amount goes with them. A
// caller that wants one sets it afterwards, as DropGoalPoints does.
DooberDrop Pictures(const DooberSettings& settings, DooberKind kind, const Sprite* sprite, int count,
                    Vector2 from, Ref<SceneObject> target = {}, float radius = 0) {
  return {&settings, kind, sprite, 0, count, from, target, 0, PictureScale, radius, Ping};
}

}  // namespace

DooberController::DooberController()
    : _flights(std::make_unique<DooberFlights>(RadialDooberDefaults, DooberSpeed)) {}

DooberController::~DooberController() = default;

int DooberController::IconsInFlight() const { return _flights->Count(); }

double DooberController::AmountInFlight(DooberKind kind) const {
  // While this component is not running nothing counts as being in flight, whatever _flights may
  // hold.
  return IsRunning() ? _flights->Amount(kind) : 0;
}

void DooberController::DropCash(double total, int count, Point from, Target target,
                                std::string_view countryId) {
  // No country means the current one. Cash of another country still flies, with that country's
  // picture, but with a total of 0, because the balance on the HUD is not the one it was added to.
  const bool isOnTheHud = countryId.empty() || countryId == gameState()->CurrentCountryId();
  _flights->Start({&MassSpriteSetting, DooberKind::Cash, CurrencySprite::OfCountry(countryId),
                   isOnTheHud ? total : 0, count, from, target});
}

void DooberController::DropCashForCountry(double total, const Ptr<CountryState>& country, int count,
                                          Point from, Target target) {
  // Without a country the id is empty, which DropCash takes for the current one, so the total is
  // carried.
  DropCash(total, count, from, target, country ? country->CountryId : std::string_view());
}

void DooberController::DropGems(double total, int count, Point from, Target target, float delay) {
  _flights->Start(Currency(MassSpriteSetting, DooberKind::Gems, PictureOf(ERewardType::Gems), total, count,
                           from, target, delay));
}

void DooberController::DropGears(double total, int count, Point from, Target target, float delay) {
  // A screen that deals in gears marks their place as that of its cash.
  if (!target) target = DooberTarget::FindOnScreen(DooberKind::Cash);
  _flights->Start(Currency(MassSpriteSetting, DooberKind::Gears, PictureOf(ERewardType::Gears), total, count,
                           from, target, delay));
}

void DooberController::DropTokins(double total, int count, Point from, Target target) {
  _flights->Start(Currency(MassSpriteSetting, DooberKind::Tokins, CurrencySkin::TokinSprite(), total, count,
                           from, target, 0));
}

void DooberController::DropMilestoneTokin(double total, int count, Point from, float delay) {
  // Needs a place to fly to: that of the tokins, or else the exit of the event. With neither on
  // hand nothing flies. DropTokins, in contrast, starts its flight without such a check.
  Target target = DooberTarget::Find(DooberKind::Tokins);
  if (!target) target = DooberTarget::Find(DooberKind::ExitEvent);
  if (!target) return;
  _flights->Start(
      {&TokinSetting, DooberKind::Tokins, CurrencySkin::TokinSprite(), total, count, from, target, delay});
}

void DooberController::DropSkillPoints(double total, int count, Point from, Target target, float delay) {
  // The caller's target comes first. Only where skill points have no place of their own does the
  // map stand in; otherwise the target stays empty and the kind goes with the flight.
  if (!target && !DooberTarget::Find(DooberKind::SkillPoints)) target = DooberTarget::Find(DooberKind::Map);
  _flights->Start(Currency(MassSpriteSetting, DooberKind::SkillPoints, CurrencySkin::ResearchPointSprite(),
                           total, count, from, target, delay));
}

void DooberController::DropOneCoin(Point from, float delay) {
  // For show only: the total is 0, so the coin stands for no amount.
  _flights->Start({&CurrencySetting, DooberKind::Cash, CurrencySprite::OfCountry({}), 0, 1, from, {}, delay});
}

void DooberController::DropJars(int count, Point from, Target target) {
  _flights->Start(
      {&GoodsSetting, DooberKind::Jars, Named("Green-Jar"), 0, count, from, target, 0, GoodsScale, 0, Ping});
}

void DooberController::DropBuds(int count, Point from, Target target, const Sprite* budSprite) {
  // Without a sprite from the caller the picture is the standard bud.
  _flights->Start({&GoodsSetting, DooberKind::Buds, budSprite ? budSprite : Named("Product10-Bud"), 0, count,
                   from, target, 0, GoodsScale, 0, Swipe});
}

// The unnamed amount is not used; the count alone decides how many pictures fly. The same holds
// for the manager cards, boosts, tournament points and piñata drops below.
void DooberController::DropStrain(const StrainSetting& strain, double, int count, Point from, Target target) {
  _flights->Start(
      Pictures(MassSpriteSetting, DooberKind::Strains, strain.PlantImageSprite(), count, from, target));
}

void DooberController::DropManagerCards(const ManagerSetting& manager, double, int count, Point from,
                                        Target target) {
  _flights->Start(
      Pictures(MassSpriteSetting, DooberKind::Managers, manager.HeadSprite(), count, from, target));
}

void DooberController::DropMilestoneCard(Point from, float delay, std::string_view type) {
  const auto drop = [&](DooberKind kind, std::string_view sprite) {
    // A card whose kind has no place at the moment is left out, not sent elsewhere.
    if (!DooberTarget::Find(kind)) return;
    _flights->Start({&MassSpriteSetting, kind, Named(sprite), 0, 1, from, {}, delay, PictureScale, 1, Swipe});
  };
  // An empty type counts as "default". The cases exclude each other, so one card flies at most,
  // and an unknown type sends none.
  if (type.empty() || type == "default") drop(DooberKind::Inventory, "Icon-Card-Blank-Single");
  if (type == "ManagerCard") drop(DooberKind::Managers, "Icon-Manager-Card-Single");
  if (type == "StrainCard") drop(DooberKind::Strains, "Icon-Card-Single");
}

void DooberController::DropStrainCards(const StrainSetting& strain, double total) {
  // One card flies, however large the total is, and shows the total as a whole number. It has no
  // start point of its own, so the default one is passed.
  FlyCard(DooberKind::EventStrains, {}).ShowStrain(strain, SafeConvert::ToInt(total));
}

void DooberController::DropMilestoneLootCard(const LootTableEntrySetting& lootDrop, int quantity,
                                             Point from) {
  // A strain goes before a manager. An entry that has neither sends nothing.
  if (const auto strain = lootDrop.strainSetting()) {
    FlyCard(DooberKind::EventStrains, from).ShowStrain(*strain, quantity);
  } else if (const auto manager = lootDrop.managerSetting()) {
    FlyCard(DooberKind::EventManagers, from).ShowManager(*manager, quantity);
  }
}

void DooberController::DropBoost(const ConsumableBoostSetting& boost, double, int count, Point from,
                                 Target target) {
  // The place of the boosts is only a target: the kind stays Inventory, also when no such place is
  // found and the target remains empty.
  if (!target) target = DooberTarget::Find(DooberKind::Boosts);
  // Several boosts spread out by a radius of 100, while a single one gets 0 and so starts at its
  // point.
  _flights->Start(Pictures(MassSpriteSetting, DooberKind::Inventory, boost.IconSprite(), count, from, target,
                           count > 1 ? 100 : 0));
}

void DooberController::DropInstantIncome(const ConsumableBoostSetting& boost, Point from) {
  _flights->Start(Pictures(MassSpriteSetting, DooberKind::Inventory, boost.IconSprite(), 1, from));
}

void DooberController::DropCrate(CrateSkinType type, Point from, float delay, bool forceInventory) {
  // The two ways differ in more than their kind: to the inventory the crate goes as an enlarged
  // picture with the common settings, to the store with the crate's own settings and a delay. The
  // delay does not apply to the first.
  const Sprite* icon = CrateSkinsPrefab::IconOf(type);
  _flights->Start(forceInventory ? Pictures(MassSpriteSetting, DooberKind::Inventory, icon, 1, from)
                                 : DooberDrop{&CrateSetting, DooberKind::Store, icon, 0, 1, from, {}, delay});
}

void DooberController::DropReward(const RewardFlight& flight) {
  // Bound by position, so the names must keep the order of the fields in RewardFlight. Kinds with
  // a method of their own leave first; the rest fall through to the plain pictures at the end.
  const auto& [kind, icon, id, amount, icons, from, target] = flight;
  if (kind == DooberKind::Gems) return DropGems(amount, icons, from, target);
  if (kind == DooberKind::Tokins) return DropTokins(amount, icons, from, target);
  if (kind == DooberKind::Gears) return DropGears(amount, icons, from, target);
  if (kind == DooberKind::SkillPoints) return DropSkillPoints(amount, icons, from, target);
  if (kind == DooberKind::Store)
    return _flights->Start({&CrateSetting, kind, icon, 0, icons, from, target, 0});
  // Strain cards take only the amount: start, target and icon count are not passed on. An id that
  // names no strain goes on to the pictures below.
  if (const auto& strain = GameSettingsManager::FindStrain(id); strain && kind == DooberKind::Strains)
    return DropStrainCards(*strain, amount);
  // What has no place of its own on the screen goes to the inventory.
  const bool hasPlace = target || DooberTarget::Find(kind);
  // A manager reward with no target and no place for managers thus flies as Inventory, still with
  // its own icon. The amount is not carried, only the number of icons.
  _flights->Start(
      Pictures(MassSpriteSetting, hasPlace ? kind : DooberKind::Inventory, icon, icons, from, target));
}

void DooberController::DropGoalPoints(double total, int count, Point from) {
  DooberDrop points =
      Pictures(MassSpriteSetting, DooberKind::GoalPoints, Named("Icon-Goal-Point"), count, from, {}, 30);
  // Pictures leaves the total at 0, so it has to be set before the start.
  points.Total = total;
  _flights->Start(points);
}

void DooberController::DropTournamentPoints(double, int count, Point from) {
  const auto skin = TournamentSkinManager::CurrentSkin();
  // The crown serves both when there is no skin and when the skin has no point icon.
  const Sprite* point = skin && skin->PointIconSprite ? skin->PointIconSprite : Named("Icon-Crown");
  _flights->Start(Pictures(MassSpriteSetting, DooberKind::TournamentPoints, point, count, from, {}, 30));
}

void DooberController::DropTrophy(const EventRewardSetting& reward, Point from) {
  // A trophy flies only while the goals of the event have a place to receive it.
  if (const Target goals = DooberTarget::Find(DooberKind::EventGoals))
    _flights->Start({&TrophySetting, DooberKind::EventGoals, reward.TrophySpriteSmall(), 0, 1, from, goals});
}

void DooberController::DropEventStrain(const EventRewardSetting& reward, Point from) {
  const Target goals = DooberTarget::Find(DooberKind::EventGoals);
  const auto drops = reward.Rewards();
  // Only the first reward counts. Emptiness is tested before front() is read, and the check comes
  // before that of the target, so a wrong reward is logged even when the goals have no place.
  if (drops.empty() || !drops.front()->IsStrainReward()) {
    return Quelmar::Dev::LogError("Non-Strain reward passed into DooberController::DropEventStrain");
  }
  const auto& strain = GameSettingsManager::FindStrain(drops.front()->StrainId());
  if (!strain || !goals) return;
  _flights->Start(
      {&EventStrainSetting, DooberKind::EventGoals, strain->PlantImageSprite(), 0, 1, from, goals});
}

void DooberController::DropPinataCandy(double, int count, Point from, Target target, float delay) {
  // Only the picture comes from the candy's settings; the flight itself uses the common ones. The
  // total is 0, so the candy adds no amount.
  _flights->Start(Currency(MassSpriteSetting, DooberKind::Store, PinataCandySetting.sprite, 0, count, from,
                           target, delay));
}

void DooberController::DropPinataBat(double, int count, Point from, Target target, float delay) {
  // The caller's target wins over the one in the bat's settings. With neither, no bat flies.
  if (!target) target = PinataBatSetting.TargetTransform;
  if (!target) return;
  _flights->Start(
      Currency(MassSpriteSetting, DooberKind::Store, PinataBatSetting.sprite, 0, count, from, target, delay));
}

void DooberController::Created() {
  // The next location may show other balances.
  GameEvents::OnBeforeLocationChange.Subscribe(*this, [this] { _flights->ReleaseAmounts(); });
}

// Uses the smoothed frame time, and this is where the flights are told to move on.
void DooberController::LateStep() { _flights->Advance(Clock::Current().SmoothFrameSeconds()); }

// Without late steps nothing would advance the flights, so they are ended here instead of being
// left in the air.
void DooberController::Disabled() { _flights->EndAll(); }

void DooberController::Fields(FieldList& f) {
  f("dooberSpeed", DooberSpeed);
  f("radialDooberDefaults", RadialDooberDefaults);
  f("currencySetting", CurrencySetting);
  f("goodsSetting", GoodsSetting);
  f("tokinSetting", TokinSetting);
  f("crateSetting", CrateSetting);
  f("massSpriteSetting", MassSpriteSetting);
  f("trophySetting", TrophySetting);
  f("eventStrainSetting", EventStrainSetting);
  f("eventMilestoneCardSetting", EventMilestoneCardSetting);
  f("pinataCandySetting", PinataCandySetting);
  f("pinataBatSetting", PinataBatSetting);
  f("milestoneLootCardDropDooberPrefab", MilestoneLootCardDropDooberPrefab);
}

MilestoneLootCardDropDoober& DooberController::FlyCard(DooberKind kind, Point from) {
  // The prefab must be set, since it is dereferenced unchecked. The copy is made under this
  // component's object.
  MilestoneLootCardDropDoober& card = Instantiate(*MilestoneLootCardDropDooberPrefab, Object());
  Target target = DooberTarget::Find(kind);
  // Event cards fall back to the usual place: EventStrains to Strains, and any other kind to
  // Managers. A new kind of card would therefore need a case here.
  if (!target) {
    target =
        DooberTarget::Find(kind == DooberKind::EventStrains ? DooberKind::Strains : DooberKind::Managers);
  }
  // The kind stays the one asked for even if the target is a fallback. The delay comes from the
  // card itself, so the prefab decides how long it stays before it moves.
  _flights->Carry(card.Object(), {.Settings = &EventMilestoneCardSetting,
                                  .Kind = kind,
                                  .From = from,
                                  .Target = target,
                                  .Delay = card.MoveDelayTime,
                                  .Sound = EventMilestoneCardSetting.HitSound});
  // The flight is already registered at this point; the caller then fills in the card with
  // ShowStrain or ShowManager.
  return card;
}

}  // namespace Tovra
