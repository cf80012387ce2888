#pragma once

#include "server/Allowance.h"

namespace Server {

// What strangers may leave on the server, before its disk is theirs alone. The crowds behind one address, of
// a school or of a phone network, stay far below. What they keep waiting is counted by HttpServer.
class Usage {
 public:
  // Who asks, as far as it is known.
  struct Asker {
    std::string Player;
    std::string Network;
  };

  // All throw a Refusal when he has to wait.
  void AddPlayer(const Asker& asker, double now);
  void KeepBytes(const Asker& asker, std::size_t count, double now);
  // A code that he has been told, or guesses.
  void TryCode(const Asker& asker, double now);
  // It was one that he had been told, so it was no guess.
  void KnewCode(const Asker& asker, double now);
  // Whether the host may be told of another guest, whose name opens on his screen.
  bool CountInvitation(const std::string& host, double now);

 private:
  Allowance _playersOfNetwork{1000, 1};
  // A saved game has half a million bytes in the end.
  Allowance _bytesOfPlayer{32 << 20, 1000};
  Allowance _bytesOfNetwork{512 << 20, 20'000};
  Allowance _codesOfPlayer{30, 1.0 / 60};
  Allowance _codesOfNetwork{1000, 0.5};
  // Operators choose words as codes, which a thousand guesses would find.
  Allowance _guessesOfNetwork{50, 1.0 / 60};
  Allowance _invitationsOfHost{10, 10.0 / 86'400};
};

}  // namespace Server
