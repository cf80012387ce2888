#include "server/Identity.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Network/Signing/PlaceClaim.h"
#include "engine/Network/Signing/Signatures.h"
#include "engine/Storage/Files.h"
#include "server/Network.h"

namespace Server {
namespace {

constexpr const char* FileName = "Identity.key";

// Its host, without the brackets around one of IPv6, and its port.
std::pair<std::string_view, int> PlaceOf(std::string_view address) {
  constexpr int UsualPort = 80;
  const std::size_t start = address.find("://");
  if (start == std::string_view::npos) return {};
  address.remove_prefix(start + 3);
  address = address.substr(0, address.find('/'));
  const bool hasBrackets = address.starts_with('[');
  const std::size_t end = hasBrackets ? address.find(']') : address.find(':');
  const std::string_view host = address.substr(hasBrackets, end - hasBrackets);
  const std::size_t colon = address.find(':', hasBrackets ? end : 0);
  if (colon == std::string_view::npos) return {host, UsualPort};
  return {host, Engine::ParseNumber<int>(address.substr(colon + 1)).value_or(0)};
}

}  // namespace

void Identity::SetPlace(std::string address) {
  const std::lock_guard lock(_mutex);
  _place = std::move(address);
}

std::string Identity::ProofOf(std::string_view address, std::string_view number, std::string_view caller) {
  const auto [host, port] = PlaceOf(address);
  if (!IsOwnAddress(host) || (!caller.empty() && !MeansThisMachineTo(caller, host))) return "";
  const bool isDirect = ListensAt(host, port);
  if (!isDirect && !IsPortOfFriends(port)) return "";
  return Engine::Signatures::Sign(Engine::PlaceClaim{number, address, !isDirect}.Text(),
                                  SecretAndPublicKey().first);
}

std::pair<std::string, std::string> Identity::SecretAndPublicKey() {
  const std::lock_guard lock(_mutex);
  if (_keys.first.empty()) {
    const std::filesystem::path file = _folder / FileName;
    if (!exists(file)) {
      create_directories(_folder);
      Engine::Files::Write(file, Engine::Signatures::DrawSecretKey());
    }
    const std::string secret = Engine::Files::Read(file);
    _keys = {secret, Engine::Signatures::PublicKeyOf(secret)};
  }
  return _keys;
}

// Its machine may have further addresses, where the same port is free for others.
bool Identity::ListensAt(std::string_view host, int port) {
  const std::lock_guard lock(_mutex);
  if (_place.empty()) return true;
  const auto [ownHost, ownPort] = PlaceOf(_place);
  const bool isEverywhere = ownHost == "::" || (ownHost == "0.0.0.0" && host.find(':') == host.npos);
  return port == ownPort && (isEverywhere || host == ownHost);
}

}  // namespace Server
