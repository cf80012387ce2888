#include "server/Identity.h"

#include "engine/Network/Signing/Signatures.h"
#include "engine/Storage/Files.h"
#include "server/Network.h"

namespace Server {
namespace {

constexpr const char* FileName = "Identity.key";

// Without the brackets around one of IPv6.
std::string_view HostOf(std::string_view address) {
  const std::size_t start = address.find("://");
  if (start == std::string_view::npos) return {};
  address.remove_prefix(start + 3);
  if (address.starts_with('[')) return address.substr(1, address.find(']') - 1);
  return address.substr(0, address.find_first_of(":/"));
}

}  // namespace

std::string Identity::ProofOf(std::string_view address, std::string_view number) {
  if (!IsOwnAddress(HostOf(address))) return "";
  return Engine::Signatures::Sign(std::string(number) + ' ' + std::string(address),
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

}  // namespace Server
