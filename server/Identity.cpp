/*
 * ProofOf signs a claim to an address only after the host, the caller and the port have each
 * passed their check; otherwise it returns an empty text. The keys come from the folder once and
 * then stay in memory. One mutex guards both the keys and the place, and since it cannot be locked
 * twice, the methods that take it do not call each other.
 */
#include "server/Identity.h"

#include "engine/Network/AddressParts.h"
#include "engine/Network/Signing/PlaceClaim.h"
#include "engine/Network/Signing/Signatures.h"
#include "engine/Storage/Files.h"
#include "server/Network.h"

namespace Server {
namespace {

constexpr const char* FileName = "Identity.key";

}  // namespace

void Identity::SetPlace(std::string address) {
  const std::lock_guard lock(_mutex);
  _place = std::move(address);
}

std::string Identity::ProofOf(std::string_view address, std::string_view number, std::string_view caller) {
  const Engine::AddressParts place(address);
  if (place.Scheme.empty() || !IsOwnAddress(place.Host)) return "";
  if (!caller.empty() && !MeansThisMachineTo(caller, place.Host)) return "";
  const bool isDirect = ListensAt(place.Host, place.Port);
  if (!isDirect && !IsPortOfFriends(place.Port)) return "";
  return Engine::Signatures::Sign(Engine::PlaceClaim{number, address, !isDirect}.Text(),
                                  SecretAndPublicKey().first);
}

std::pair<std::string, std::string> Identity::SecretAndPublicKey() {
  const std::lock_guard lock(_mutex);
  // The lock is held throughout, so that two first callers cannot each draw a key.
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
  const Engine::AddressParts own(_place);
  const bool isEverywhere = own.Host == "::" || (own.Host == "0.0.0.0" && host.find(':') == host.npos);
  return port == own.Port && (isEverywhere || host == own.Host);
}

}  // namespace Server
