#include "server/Call.h"

namespace Server {
namespace {

auto& Handlers() {
  static Engine::OrderedMap<std::string, PathRegistration::Handler> handlers;
  return handlers;
}

}  // namespace

std::string_view Call::Field(std::string_view name) const {
  const std::string* value = Fields.Find(name);
  return value ? std::string_view(*value) : std::string_view();
}

std::string_view Call::Required(std::string_view name) const {
  const std::string_view value = Field(name);
  if (value.empty()) throw Refusal(400, "the field " + std::string(name) + " is missing");
  return value;
}

PathRegistration::PathRegistration(std::string_view path, Handler handler) { Handlers().Set(path, handler); }

PathRegistration::Handler PathRegistration::Find(std::string_view path) {
  const Handler* handler = Handlers().Find(path);
  return handler ? *handler : nullptr;
}

}  // namespace Server
