/*
 * Brings typed or received addresses into one written form and answers questions about them. Read
 * decides what counts as an address, and the other functions take apart what they are given
 * through Engine::AddressParts. No state is kept.
 */
#include "game/Online/ServerAddress.h"

#include <regex>

#include "engine/Core/IgnoringCase.h"
#include "engine/Network/AddressParts.h"
#include "game/Util/Strings.h"

namespace Tovra {

std::string ServerAddress::Read(std::string_view text) {
  // A question about it must stay easy to read.
  constexpr std::size_t MostLetters = 64;
  std::string address(Strings::Trim(text));
  if (address.empty() || address.size() > MostLetters) return "";
  if (address.find("://") == std::string::npos) address.insert(0, "https://");
  address.erase(address.find_last_not_of('/') + 1);
  // Neither a name and password, nor a line's end: it is shown, and kept in a file of lines.
  static const std::regex Form(
      R"(https?://([a-z0-9]([a-z0-9.-]*[a-z0-9])?|\[[0-9a-f:.]+\])(:[0-9]{1,5})?(/[a-z0-9._~-]+)*)",
      std::regex::icase);
  return std::regex_match(address, Form) ? address : "";
}

std::string ServerAddress::ReadInTheOpen(std::string_view text) {
  return text.find("://") == std::string::npos ? Read("http://" + std::string(Strings::Trim(text))) : "";
}

bool ServerAddress::AreSame(std::string_view one, std::string_view other) {
  return !one.empty() && !other.empty() && Engine::AddressParts(one) == Engine::AddressParts(other);
}

std::string ServerAddress::NameInNetwork(std::string_view address) {
  const std::string_view host = Engine::AddressParts(address).Host;
  const bool isName = IsInTheOpen(address) && host.find_first_of(".:") == host.npos;
  return isName ? Strings::ToLower(host) : "";
}

bool ServerAddress::IsInTheOpen(std::string_view address) {
  return Engine::EqualIgnoringCase(Engine::AddressParts(address).Scheme, "http");
}

bool ServerAddress::IsOfThisMachine(std::string_view address) {
  const std::string host = Strings::ToLower(Engine::AddressParts(address).Host);
  return host.starts_with("127.") || host.starts_with("localhost") || host == "::1" || host == "0.0.0.0";
}

}  // namespace Tovra
