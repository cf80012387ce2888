#pragma once

#include <map>
#include <mutex>
#include <string_view>

#include "engine/Storage/Resources.h"
#include "server/Http/HttpAnswer.h"

// The files that a game downloads, and the resources that they are served from:
//   /config/<version>/Config.json          Config/LocalGameConfig.json
//   /config/<version>/Config.<group>.json  Config/Groups/<group>.json
//   /labels/<version>/Labels.json          Config/Labels.json
//   /balance/<key>.json                    Event-Balance/<key>.json or .txt
//   /assets/AddressableAssets/<version>/<file>   Packages/<file>
namespace Server {

class Content {
 public:
  explicit Content(const Engine::Resources& resources) : _resources(resources) {}

  // Throws a Refusal for any other path, and for a file that is missing. Any thread may ask.
  HttpAnswer Serve(std::string_view path);

 private:
  // One that somebody still listens to.
  struct Served {
    std::chrono::sys_seconds Modified;
    std::weak_ptr<const std::string> Bytes;
  };

  const Engine::Resources& _resources;
  std::mutex _mutex;
  std::map<std::string, Served> _served;
};

}  // namespace Server
