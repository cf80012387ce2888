#include "game/UI/Components/Text/PlayerName.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/SceneObject.h"
#include "game/Setting/Language.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

constexpr std::size_t LongestName = 20;
constexpr std::size_t ShortestName = 8;
// The share of its size to which a name may shrink before it loses letters.
constexpr float SmallestName = 0.75f;

}  // namespace

// Somebody is always called "WWWWWWWW", so the letters' width counts as well as their number.
void PlayerName::Show(Engine::Label& label, std::string_view name) {
  if (name.empty()) return label.SetText(Language::Lookup("passport-nameless", "Who, me?"));
  label.SetText(Strings::Shorten(name, LongestName));
  const float room = label.transform().Size().X / SmallestName;
  for (std::size_t letters = LongestName; letters > ShortestName && label.PreferredSize(0).X > room;)
    label.SetText(Strings::Shorten(name, --letters));
}

}  // namespace Tovra
