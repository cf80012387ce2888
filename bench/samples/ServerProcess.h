#pragma once

#include <sys/types.h>

#include <filesystem>

#include "engine/Network/Http.h"
#include "engine/Network/Signing/SignedEnvelope.h"

namespace Bench {

// The server's own program, with players who call it from any thread.
class ServerProcess {
 public:
  enum class Cores { All, One };

  // It takes up what another has left in the folder.
  explicit ServerProcess(const std::filesystem::path& folder, Cores cores = Cores::All);
  ServerProcess(const ServerProcess&) = delete;
  ServerProcess& operator=(const ServerProcess&) = delete;
  ~ServerProcess() { Kill(); }

  const std::string& Address() const { return _address; }

  // The text of a signed call by that player's only device.
  std::string TextOf(const std::string& path, const Engine::SignedEnvelope::Fields& fields,
                     const std::string& player) const;
  Engine::HttpResponse Call(const std::string& path, const Engine::SignedEnvelope::Fields& fields,
                            const std::string& player) const;

  // The most memory that it ever had, and what it has now.
  double PeakMegabytes() const { return MegabytesIn("VmHWM:"); }
  double Megabytes() const { return MegabytesIn("VmRSS:"); }
  void Kill();
  // Asks it to end, and gives the seconds that this took.
  double End();

 private:
  double MegabytesIn(std::string_view line) const;

  std::string _address;
  pid_t _process = 0;
};

}  // namespace Bench
