#include "game/Online/ServerAddress.h"

#include <algorithm>
#include <regex>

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

bool ServerAddress::IsInTheOpen(std::string_view address) {
  return Strings::ToLower(address).starts_with("http://");
}

bool ServerAddress::IsOfThisMachine(std::string_view address) {
  const std::string host =
      Strings::ToLower(address.substr(std::min(address.find("://") + 3, address.size())));
  return host.starts_with("127.") || host.starts_with("localhost") || host.starts_with("[::1]") ||
         host.starts_with("0.0.0.0");
}

}  // namespace Tovra
