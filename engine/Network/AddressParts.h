#pragma once

#include <string_view>

namespace Engine {

// What an address such as "http://[::1]:8080/farm" is made of. The texts point into it.
struct AddressParts {
  explicit AddressParts(std::string_view address);

  // Both lead to the same place. Capital letters count in the path alone.
  friend bool operator==(const AddressParts& one, const AddressParts& other);

  // Without "://". Empty for an address that begins with its host or its path.
  std::string_view Scheme;
  // Without the brackets around one of IPv6.
  std::string_view Host;
  // The scheme's usual one, unless the address names another; 0 for what is none.
  int Port = 0;
  // From its first "/" on.
  std::string_view Path;
};

}  // namespace Engine
