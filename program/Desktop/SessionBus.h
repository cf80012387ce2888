#pragma once

#include <gio/gio.h>

#include <memory>

#include "engine/Core/Owned.h"

namespace Desktop {

// Through it a program reaches the services of the player's desktop.
using SessionBus = std::shared_ptr<GDBusConnection>;

// Null, with the reason in the log, where there is none.
SessionBus OpenSessionBus();

using Reply = Engine::Owned<GVariant, g_variant_unref>;

// Null, with the reason in the log, when the service does not do it. The arguments are used up.
Reply Ask(const SessionBus& bus, const char* service, const char* path, const char* interface,
          const char* method, GVariant* arguments);

}  // namespace Desktop
