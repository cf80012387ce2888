#pragma once

#include <string>
#include <string_view>

namespace Engine {

// What a server signs to prove where it is: the number that its visitor has drawn, and the address by which
// he has come. Another program of its machine may listen there and pass calls on to it.
struct PlaceClaim {
  std::string Text() const {
    return std::string(Number).append(IsPassedOn ? " behind " : " ").append(Address);
  }

  std::string_view Number;
  std::string_view Address;
  bool IsPassedOn = false;
};

}  // namespace Engine
