#pragma once

#include <functional>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Skins/CountrySkin.h"
#include "game/Skins/SkinSlot.h"

namespace Tovra {

// Keeps the art of the country that the player is in or is travelling to.
class CountrySkinManager final : public BaseGameManager<CountrySkinManager> {
 public:
  using SkinCallback = std::function<void(Engine::Ref<CountrySkin>)>;

  static constexpr std::string_view COUNTRY_SKIN_LABEL = "country_skin";
  // With a country's id, the key of its skin.
  static constexpr std::string_view KeyPrefix = "country_";

  CountrySkinManager();

  Engine::Ref<CountrySkin> CurrentCountrySkin() const;

  // Answers inside the call when that country's skin is the current one.
  void LoadForNextCountry(std::string_view countryId, AddressableLoadProgressReport::Callback report);
  // Makes the current country's skin where there is no skin, and answers with none when that fails.
  void GetCurrentCountrySkinAsync(SkinCallback receive);
  // Downloads the skins of all countries.
  void PreloadLocationBundle(std::function<void(bool)> done);
  void ReleaseOpHandle() { _slot.Release(); }

 private:
  Engine::Routine<> HandOver(SkinCallback receive);

  SkinSlot _slot;
};

}  // namespace Tovra
