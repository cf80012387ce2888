#pragma once

#include <memory>
#include <string_view>

#include "engine/Math/Vector2.h"
#include "game/Core/Singleton.h"
#include "game/UI/Doobers/DooberSettings.h"
#include "game/UI/Doobers/DooberTarget.h"

namespace Tovra {

class DooberFlights;
class MilestoneLootCardDropDoober;
struct ConsumableBoostSetting;
struct EventRewardSetting;
struct LootTableEntrySetting;
struct ManagerSetting;
struct RewardFlight;
struct StrainSetting;
enum class CrateSkinType;

// Flies icons from where something was earned to where it is shown. It credits nothing: the caller has.
//
// A start is a point of the world, and (0, 0) the middle of the screen. Without a target the icons fly to the
// DooberTarget of their kind. The balances leave out the total of cash, gems, tokins, gears, skill points
// and goal points until its icons land, so pass what was credited in this frame, or 0.
class DooberController final : public Singleton<DooberController> {
 public:
  using Point = Engine::Vector2;
  using Target = Engine::Ref<Engine::SceneObject>;

  // After the steps that move the camera, and before the balances are written.
  static constexpr int StepOrder = 10010;

  DooberController();
  ~DooberController() override;

  int IconsInFlight() const;
  // What the icons under way have yet to bring.
  double AmountInFlight(DooberKind kind) const;

  void DropCash(double total, int count, Point from, Target target = {}, std::string_view countryId = {});
  void DropCashForCountry(double total, const Engine::Ptr<CountryState>& country, int count, Point from,
                          Target target = {});
  void DropGems(double total, int count, Point from, Target target = {}, float delay = 0);
  void DropGears(double total, int count, Point from, Target target = {}, float delay = 0);
  void DropTokins(double total, int count, Point from, Target target = {});
  void DropMilestoneTokin(double total, int count, Point from, float delay = 0);
  void DropSkillPoints(double total, int count, Point from, Target target = {}, float delay = 0);
  void DropOneCoin(Point from, float delay = 0);

  void DropJars(int count, Point from, Target target = {});
  void DropBuds(int count, Point from, Target target = {}, const Engine::Sprite* budSprite = nullptr);

  void DropStrain(const StrainSetting& strain, double total, int count, Point from, Target target = {});
  void DropManagerCards(const ManagerSetting& manager, double total, int count, Point from,
                        Target target = {});
  // The type is "ManagerCard", "StrainCard", "default" or empty.
  void DropMilestoneCard(Point from, float delay = 0, std::string_view type = {});
  void DropStrainCards(const StrainSetting& strain, double total);
  void DropMilestoneLootCard(const LootTableEntrySetting& lootDrop, int quantity, Point from);

  void DropBoost(const ConsumableBoostSetting& boost, double total, int count, Point from,
                 Target target = {});
  void DropInstantIncome(const ConsumableBoostSetting& boost, Point from);
  void DropCrate(CrateSkinType type, Point from, float delay = 0, bool forceInventory = false);
  void DropReward(const RewardFlight& flight);
  void DropGoalPoints(double total, int count, Point from);
  void DropTournamentPoints(double total, int count, Point from);
  // Both fly to the event's goals; where none show, nothing flies.
  void DropTrophy(const EventRewardSetting& reward, Point from);
  void DropEventStrain(const EventRewardSetting& reward, Point from);
  void DropPinataCandy(double total, int count, Point from, Target target = {}, float delay = 0);
  void DropPinataBat(double total, int count, Point from, Target target = {}, float delay = 0);

  void Created() override;
  void LateStep() override;
  void Disabled() override;
  void Fields(Engine::FieldList& f);

  // Of straight flights, in units a second.
  float DooberSpeed = 0.1f;
  RadialDooberSettings RadialDooberDefaults;
  DooberSettings CurrencySetting;
  // Buds and jars, which like the coin stay behind open screens.
  DooberSettings GoodsSetting;
  DooberSettings TokinSetting;
  DooberSettings CrateSetting;
  DooberSettings MassSpriteSetting;
  DooberSettings TrophySetting;
  DooberSettings EventStrainSetting;
  DooberSettings EventMilestoneCardSetting;
  DooberSettings PinataCandySetting;
  DooberSettings PinataBatSetting;
  Engine::Ref<MilestoneLootCardDropDoober> MilestoneLootCardDropDooberPrefab;

 private:
  MilestoneLootCardDropDoober& FlyCard(DooberKind kind, Point from);

  std::unique_ptr<DooberFlights> _flights;
};

}  // namespace Tovra
