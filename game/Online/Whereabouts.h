#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Sole.h"
#include "engine/Forward.h"

namespace Tovra {

// Where the player plays: at home, which is his data folder, or on a server that he visits. Each server has a
// folder of its own in there, for all that it sends and all by which it knows him, so nothing of it can
// follow him.
class Whereabouts : public Engine::Sole<Whereabouts> {
 public:
  using Path = std::filesystem::path;

  // In every folder in which a game is played.
  static constexpr const char* PreferencesFolder = "Preferences";
  // In a server's folder, once it has proved which one it is.
  static constexpr const char* KeyFile = "ServerKey.txt";

  // What a server has proved of itself.
  struct Proof {
    // As the key file holds it.
    std::string Text() const { return Key.empty() || !IsOfAddress ? Key : Key + OnlyThere; }

    // Empty where it has proved nothing.
    std::string Key;
    // Something else listens at its address and passes calls on to it, and might do so for another one day.
    // So it is to be known by that key at that address alone.
    bool IsOfAddress = false;
  };

  // Makes the folder if it is missing.
  explicit Whereabouts(const Path& home);

  // What belongs to the device lies there, wherever he plays.
  static Path Home();
  // What the preferences hold there, also while he is away.
  static std::string TextAtHome(std::string_view key);

  bool IsAway() const { return !_now.Server.empty(); }
  // Of the game that he plays from the next start on.
  Path Folder() const;
  // Of a server on which he has played; empty for any other.
  Path FolderOf(std::string_view address, const Proof& proof) const;
  Path FolderOf(std::string_view address) const { return FolderOf(address, Proof()); }
  // A server that has proved itself had that address.
  bool HasProof(std::string_view address) const;
  bool HasKey(std::string_view key) const;
  // Before that server gets another one. By both he reaches the same place.
  static void NoteFormerAddress(const Path& folder);
  // One for a further server, which is filled before it counts.
  Path AddFolder(const std::function<void(const Path& folder)>& fill) const;

  // From the next start on, and on the disk when the call returns. The way home needs no room there, and is
  // open for this run where nothing can be written.
  void Go(const Path& folder) { Go(folder, AddressOfHome()); }
  // Before the game knows which server it has at home.
  void Go(const Path& folder, const std::string& addressOfHome);

 private:
  static constexpr const char* OnlyThere = " there";

  struct Now {
    void Fields(Engine::FieldList& f);

    // The name of its folder; empty at home.
    std::string Server;
    // Of the server that he has at home, if any.
    std::string AddressOfHome;
  };

  Path Servers() const;
  std::vector<Path> Visited() const;
  std::string AddressOfHome() const;

  Path _home;
  Now _now;
};

}  // namespace Tovra
