/*
 * Fills a card with the portrait of one country's golden chicken and a line about her lasting
 * profit boost, both found through the country id that serves as the key of her setting.
 */
#include "game/UI/Popup/Store/Chicken/GoldenChickenCard.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Store/IGoldenChickenController.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GoldenChickenCard> RegisteredGoldenChickenCard;

}  // namespace

void GoldenChickenCard::Show(const IGoldenChickenController& chicken) {
  const std::string& id = chicken.Setting().Key;
  const auto country = GameSettingsManager::FindCountry(id);
  _portrait->SetSprite(AssetManager::FindSprite("Chicken-Portrait-" + id));
  // An id for which there is no country setting is printed as it is, so the second place in the
  // text is filled either way.
  _boost->SetText(Strings::Format(Language::Lookup("chicken-boost", "{0}x profit all over {1}, for good"),
                                  {Engine::FloatText(chicken.Setting().ProfitBoostMultiplier),
                                   country ? country->NameWithArticle() : id}));
}

void GoldenChickenCard::Fields(Engine::FieldList& f) {
  f("Portrait", _portrait);
  f("Boost", _boost);
}

}  // namespace Tovra
