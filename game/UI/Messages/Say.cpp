#include "game/UI/Messages/Say.h"

#include "game/Core/Presentation.h"
#include "game/Setting/Language.h"
#include "game/Util/Strings.h"

namespace Tovra {

void Say(std::string_view text) { Presentation::Current().ShowMessage(text); }

void Say(std::string_view key, std::string_view text, const std::vector<std::string>& arguments) {
  Say(Strings::Format(Language::Lookup(key, text), arguments));
}

}  // namespace Tovra
