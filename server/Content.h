#pragma once

#include <string_view>

#include "engine/Network/Http.h"
#include "engine/Storage/Resources.h"

// The files that a game downloads, and the resources that they are served from:
//   /config/<version>/Config.json          Config/LocalGameConfig.json
//   /config/<version>/Config.<group>.json  Config/Groups/<group>.json
//   /labels/<version>/Labels.json          Config/Labels.json
//   /balance/<key>.json                    Event-Balance/<key>.json or .txt
//   /assets/AddressableAssets/<version>/<file>   Packages/<file>
namespace Server::Content {

// Throws a Refusal for any other path, and for a file that is missing.
Engine::HttpResponse Serve(const Engine::Resources& resources, std::string_view path);

}  // namespace Server::Content
