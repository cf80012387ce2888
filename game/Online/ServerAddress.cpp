#include "game/Online/ServerAddress.h"

#include <algorithm>
#include <regex>

#include "game/Util/Strings.h"

namespace Tovra {
namespace {

struct Parts {
  explicit Parts(std::string_view address) {
    const std::size_t sign = address.find("://");
    const std::size_t start = sign == std::string_view::npos ? 0 : sign + 3;
    const std::size_t end = std::min(address.find('/', start), address.size());
    Scheme = Strings::ToLower(address.substr(0, start));
    Host = Strings::ToLower(address.substr(start, end - start));
    Path = address.substr(end);
    const std::size_t colon = Host.rfind(':');
    if (colon != std::string::npos && Host.find(']', colon) == std::string::npos) {
      Port = Host.substr(colon + 1);
      Host.resize(colon);
    }
    if (Port.empty()) Port = Scheme == "https://" ? "443" : "80";
  }
  friend bool operator==(const Parts&, const Parts&) = default;

  std::string Scheme, Host, Port, Path;
};

}  // namespace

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
  return !one.empty() && !other.empty() && Parts(one) == Parts(other);
}

std::string ServerAddress::NameInNetwork(std::string_view address) {
  const Parts parts(address);
  const bool isName = parts.Scheme == "http://" && parts.Host.find_first_of(".[") == std::string::npos;
  return isName ? parts.Host : "";
}

bool ServerAddress::IsInTheOpen(std::string_view address) { return Parts(address).Scheme == "http://"; }

bool ServerAddress::IsOfThisMachine(std::string_view address) {
  const std::string host =
      Strings::ToLower(address.substr(std::min(address.find("://") + 3, address.size())));
  return host.starts_with("127.") || host.starts_with("localhost") || host.starts_with("[::1]") ||
         host.starts_with("0.0.0.0");
}

}  // namespace Tovra
