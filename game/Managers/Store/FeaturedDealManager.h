#pragma once

#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Chooses the packages that are on offer. One at a time is the featured deal, for as long as it says; after
// it was bought there is none for a while. Starter packs come first, then all others by chance, and what
// falls back on nothing better last.
class FeaturedDealManager final : public BaseGameManager<FeaturedDealManager> {
 public:
  // Until screens may open another deal or VIP offer by themselves.
  static constexpr std::string_view PopTimerId = "featured_deal_pop";

  // Missing between two deals.
  static Engine::Ptr<StorePackageSetting> FeaturedStorePackage();
  static double SecondsLeft();
  static bool HasCurrentDealBoostOfType(ConsumableBoostType type);

  // Those that stay, in the store's order.
  static std::vector<Engine::Ptr<StorePackageSetting>> StandingPackages();
  // The next one with the cards of where the player stands. Missing at an event.
  static Engine::Ptr<StoreLocationPackageSetting> LocationPackage();

  // To this player, now, with all that is in it.
  static bool IsOnOffer(const StorePackageSetting& package);
  static bool IsOnOffer(const StoreLocationPackageSetting& package);

  void Started() override;
  void Step() override;
  void OnBootupCompleted() override { MakeRoom(); }
  void OnConfigReloaded() override { MakeRoom(); }

 private:
  // For another, where the deal is gone.
  static void MakeRoom();
  static void ChooseNext();
  static void OnPurchase(std::string_view productId);
};

}  // namespace Tovra
