#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Who sends a request, and the secret that proves it, as the header "Authorization" carries them.
struct Credentials {
  // Nothing for anything else than name and secret.
  static std::optional<Credentials> Parse(std::string_view header);
  std::string Header() const;

  std::string Name;
  // Holds no colon.
  std::string Secret;
};

}  // namespace Engine
