#include "server/Accounts.h"

#include <openssl/crypto.h>

#include "engine/Core/Digests.h"
#include "engine/Records/Json.h"
#include "server/Data/StoredGame.h"
#include "server/People/PlainText.h"
#include "server/Refusal.h"

namespace Server {
namespace {

using Kind = PlayerFiles::Kind;

constexpr std::size_t FewestLetters = 32;
constexpr std::size_t MostDevices = 10;
// Everybody on a leaderboard gets the ids of all others.
constexpr std::size_t MostLettersOfAnId = 100;

struct Account {
  void Fields(Engine::FieldList& f) {
    f("devices", Devices);
    f("game", Game);
  }

  // Digests of their secrets, the latest last.
  std::vector<std::string> Devices;
  // The digest of the number by which the player's game names itself. He may have sent it long before he
  // keeps a saved game here.
  std::string Game;
};

bool AreEqual(const std::string& a, const std::string& b) {
  return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

// Empty where the text is no saved game that could prove anything.
std::string DigestOfGame(std::string_view text) {
  const std::string id = text.empty() ? "" : StoredGame::Parse(text).SaveID;
  return id.empty() ? "" : Engine::Digests::Sha256(id);
}

}  // namespace

void Accounts::Admit(const Engine::Credentials& caller, std::string_view game, const std::string& network,
                     double now) {
  const std::string& player = caller.Name;
  if (player.size() > MostLettersOfAnId) throw Refusal(400, "the player's id is too long");
  if (caller.Secret.size() < FewestLetters) throw Refusal(401, "the secret is too short");
  const std::string secret = Engine::Digests::Sha256(caller.Secret);
  RefuseDisguised(player);
  const PlayerFiles::File kept = _players.Read(player, Kind::Account);
  Account account;
  if (kept.IsWhole()) Engine::Json::Read(kept.Text, account);

  const bool isKnown =
      std::ranges::any_of(account.Devices, [&](const auto& device) { return AreEqual(device, secret); });
  if (!isKnown) {
    const PlayerFiles::File save = _players.Read(player, Kind::Save);
    const bool isNew = !kept.IsWhole() && save.condition == PlayerFiles::Condition::Missing;
    const std::string known = save.IsWhole() ? DigestOfGame(save.Text) : account.Game;
    const std::string sent = DigestOfGame(game);
    const bool hasProof = !sent.empty() && AreEqual(sent, known);
    // Nothing of his game is here, or all that was is damaged. Then whoever saves first has the account, and
    // whoever had it must not read what is saved from now on.
    const bool isFirst =
        !game.empty() && known.empty() &&
        (kept.IsWhole() ? save.condition == PlayerFiles::Condition::Missing : !save.IsWhole());
    if (!isNew && !hasProof && !isFirst) throw Refusal(401, "the secret is not this player's");
    if (isNew) _usage.AddPlayer({player, network}, now);
    if (isFirst) account.Devices.clear();
    account.Devices.push_back(secret);
    if (account.Devices.size() > MostDevices) account.Devices.erase(account.Devices.begin());
  }
  const bool hasToldHisGame = account.Game.empty() && !game.empty();
  if (hasToldHisGame) account.Game = DigestOfGame(game);
  if (!isKnown || (hasToldHisGame && !account.Game.empty()))
    _players.Write(player, Kind::Account, Engine::Json::Write(account));
  RefuseBanned(player);
}

// Those who came before there was this rule stay, unless they would be taken for another.
void Accounts::RefuseDisguised(const std::string& player) const {
  const std::string plain = PlainText(player, MostLettersOfAnId);
  if (plain != player && (!_players.Has(player) || _players.Has(plain)))
    throw Refusal(400, "this is no player's id");
}

void Accounts::RefuseBanned(std::string_view player) const {
  if (_players.Read(player, Kind::Ban).condition != PlayerFiles::Condition::Missing)
    throw Refusal(403, "this player is banned");
}

}  // namespace Server
