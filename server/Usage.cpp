/*
 * Turns allowances that run by player, network or host into refusals: a request that goes over one
 * ends in a Refusal with status 429, except that CountInvitation leaves the answer to its caller.
 */
#include "server/Usage.h"

#include "server/Refusal.h"

namespace Server {

void Usage::AddPlayer(const Asker& asker, double now) {
  if (!_playersOfNetwork.Take(asker.Network, 1, now)) throw Refusal(429, "too many new players");
}

void Usage::KeepBytes(const Asker& asker, std::size_t count, double now) {
  const auto bytes = static_cast<double>(count);
  // The network's allowance is asked only once the player's has granted.
  if (!_bytesOfPlayer.Take(asker.Player, bytes, now) || !_bytesOfNetwork.Take(asker.Network, bytes, now))
    throw Refusal(429, "too much to keep");
}

void Usage::TryCode(const Asker& asker, double now) {
  if (!_codesOfPlayer.Take(asker.Player, 1, now) || !_codesOfNetwork.Take(asker.Network, 1, now) ||
      !_guessesOfNetwork.Take(asker.Network, 1, now))
    throw Refusal(429, "too many codes");
}

// Takes back the guess that TryCode counted. The code itself stays counted.
void Usage::KnewCode(const Asker& asker, double now) { _guessesOfNetwork.Take(asker.Network, -1, now); }

bool Usage::CountInvitation(const std::string& host, double now) {
  return _invitationsOfHost.Take(host, 1, now);
}

}  // namespace Server
