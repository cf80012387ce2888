#include "server/Accounts.h"

#include <openssl/crypto.h>

#include "engine/Core/Digests.h"
#include "engine/Records/Json.h"
#include "server/Data/StoredGame.h"
#include "server/Refusal.h"

namespace Server {
namespace {

using Kind = PlayerFiles::Kind;

constexpr std::size_t FewestLetters = 32;
constexpr std::size_t MostDevices = 10;

struct Account {
  void Fields(Engine::FieldList& f) { f("devices", Devices); }

  // Digests of their secrets, the latest last.
  std::vector<std::string> Devices;
};

bool AreEqual(const std::string& a, const std::string& b) {
  return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

bool IsSameGame(std::string_view sent, std::string_view kept) {
  if (sent.empty() || kept.empty()) return false;
  const std::string id = StoredGame::Parse(sent).SaveID;
  return !id.empty() && AreEqual(id, StoredGame::Parse(kept).SaveID);
}

}  // namespace

void Accounts::Admit(const Engine::Credentials& caller, std::string_view game, const std::string& address,
                     double now) {
  const std::string& player = caller.Name;
  if (caller.Secret.size() < FewestLetters) throw Refusal(401, "the secret is too short");
  const std::string secret = Engine::Digests::Sha256(caller.Secret);
  const PlayerFiles::File kept = _players.Read(player, Kind::Account);
  Account account;
  if (kept.IsWhole()) Engine::Json::Read(kept.Text, account);

  const bool isKnown =
      std::ranges::any_of(account.Devices, [&](const auto& device) { return AreEqual(device, secret); });
  if (!isKnown) {
    const PlayerFiles::File save = _players.Read(player, Kind::Save);
    const bool isNew = !kept.IsWhole() && save.condition == PlayerFiles::Condition::Missing;
    // Where both files are damaged there is nothing left to read, and the owner has to be able to save again.
    const bool isLost = !kept.IsWhole() && save.condition == PlayerFiles::Condition::Damaged && !game.empty();
    if (!isNew && !isLost && !IsSameGame(game, save.Text))
      throw Refusal(401, "the secret is not this player's");
    if (isNew && !_newAccounts.Take(address, now)) throw Refusal(429, "too many new players");
    account.Devices.push_back(secret);
    if (account.Devices.size() > MostDevices) account.Devices.erase(account.Devices.begin());
    _players.Write(player, Kind::Account, Engine::Json::Write(account));
  }
  if (_players.Read(player, Kind::Ban).condition != PlayerFiles::Condition::Missing)
    throw Refusal(403, "this player is banned");
}

}  // namespace Server
