#pragma once

#include <string>
#include <string_view>

#include "engine/Records/JsonValue.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Replaces tokens such as "[#Names.Cash]" by the values of a language object.
class LocalizationManager final : public BaseGameManager<LocalizationManager> {
 public:
  // A token without a value reads "!Names.Cash". A text without a token comes back as it is.
  std::string Resolve(std::string_view text) const;

  void OnBootupStarted() override;

  // Nested objects of texts.
  Engine::JsonValue Language;
};

}  // namespace Tovra
