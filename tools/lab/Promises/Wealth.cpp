/*
 * Compares what pictures of rewards promise with what the player then really owns. Both sides are
 * brought to the same form, amounts under four kinds of goods: one is read from icons and labels
 * on a screen, the other from the saved state at home. A caller takes the wealth before, reads the
 * promise, lets the reward be given, and then has the gain of each kind entered in the ledger.
 */
#include "tools/lab/Promises/Wealth.h"

#include "engine/Graphics/Sprite.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// These serve as keys of the map, which holds only views. They point to literals, so a result
// stays valid for as long as the program runs.
constexpr std::string_view Gems = "gems", Tokins = "tokins", ResearchPoints = "research points",
                           AllElse = "all else";

// Goes by the start of the sprite's name, so numbered or sized variants fall under the same kind.
// An unknown picture is not an error but counts among all else.
std::string_view KindOf(const Engine::Sprite& picture) {
  const std::string_view name = picture.Name;
  if (name.starts_with("ui_icon_gem") || name.starts_with("ui_item_gems")) return Gems;
  if (name.starts_with("ui_icon_tokin") || name.starts_with("ui_item_tokin")) return Tokins;
  return name.starts_with("SkillPoints") || name == "ui_icon_skill" ? ResearchPoints : AllElse;
}

// "x1.2 K", "12" or nothing.
double CountOf(std::string_view text) {
  // "x1.2 K" becomes 1200 and "12" stays 12, while an empty text, or a bare "x", counts as one
  // piece.
  if (text.starts_with('x')) text.remove_prefix(1);
  return text.empty() ? 1 : NumberFormat::Parse(text);
}

}  // namespace

Wealth WealthAtHome() {
  // Avatars and everything in the inventory go into one sum, so a wrong item in the right number
  // is not noticed.
  double allElse = static_cast<double>(State().Account->PlayerAvatars.size());
  for (const auto& [item, held] : State().Business->InventoryState) allElse += held;
  return {{Gems, State().Gems()},
          {Tokins, State().GetTokinsAtLocation(FirstLocationId)},
          {ResearchPoints, State().GetSkillPointsAtLocation(FirstLocationId)},
          {AllElse, allElse}};
}

Wealth ReadRewards(Engine::SceneObject& object) {
  Wealth said;
  // Rows out of sight are asleep.
  for (const auto& icon : Engine::FindAllBelow<Engine::Image>(object, Engine::Among::All)) {
    const std::string name = Strings::ToLower(icon->Object().Name());
    // The icon's parent stands for the reward, and the number is looked for below it. A reward
    // that is itself switched off is left out, though sleeping ancestors do not matter.
    Engine::SceneObject& reward = *icon->Object().Parent();
    if ((name != "icon" && name != "icons") || !reward.IsActive() || !icon->sprite()) continue;
    const auto count = Engine::FindBelow<Engine::Label>(reward, Engine::Among::All);
    if (count) said[KindOf(*icon->sprite())] += CountOf(count->Text());
  }
  return said;
}

void ExpectGain(Ledger& ledger, const std::string& kind, const std::string& what, const Wealth& said,
                const Wealth& before) {
  for (const auto& [goods, amount] : WealthAtHome()) {
    // Runs over all that is owned, not over what was promised, so goods that nobody announced are
    // expected to grow by 0. The earlier wealth must hold all four kinds, or the lookup throws.
    const auto promised = said.find(goods);
    ledger.Expect(kind, what + ", " + std::string(goods), promised == said.end() ? 0 : promised->second,
                  amount - before.at(goods));
    // A second demand on top of the first: with the research at home complete, 5 points that are
    // promised and given pass above but miss here.
    if (goods == ResearchPoints && CurrentSkillTree::IsHomeComplete())
      ledger.Expect(kind, what + ", points that nobody needs", 0, amount - before.at(goods));
  }
}

}  // namespace Tools::Lab
