/*
 * Opens the session bus and makes blocking calls on it; a failure becomes a null result and a line
 * in the log.
 */
#include "program/Desktop/SessionBus.h"

#include <string>

#include "engine/Core/Log.h"

namespace Desktop {
namespace {

constexpr int LongestAnswerMilliseconds = 2000;

// Takes over the error and frees it; a missing one is written as a question mark.
void Note(const char* what, GError* error) {
  const Engine::Owned<GError, g_error_free> reason(error);
  Engine::Log::Write(Engine::Log::Level::Information,
                     std::string(what) + ": " + (reason ? reason->message : "?"));
}

}  // namespace

SessionBus OpenSessionBus() {
  GError* error = nullptr;
  // GLib shares one such connection within the process, so the pointer below gives back a
  // reference and does not close the bus.
  GDBusConnection* found = g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, &error);
  if (!found) {
    Note("there is no session bus", error);
    return {};
  }
  SessionBus bus(found, g_object_unref);
  // Otherwise a bus that ends would take the game along.
  g_dbus_connection_set_exit_on_close(bus.get(), false);
  return bus;
}

Reply Ask(const SessionBus& bus, const char* service, const char* path, const char* interface,
          const char* method, GVariant* arguments) {
  GError* error = nullptr;
  // The caller stands still for up to two seconds here, so this is not for use within a frame.
  Reply reply(g_dbus_connection_call_sync(bus.get(), service, path, interface, method, arguments, nullptr,
                                          G_DBUS_CALL_FLAGS_NONE, LongestAnswerMilliseconds, nullptr,
                                          &error));
  if (!reply) Note(method, error);
  return reply;
}

}  // namespace Desktop
