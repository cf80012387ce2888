/*
 * Reads a call's fields for the handlers, and keeps the one table in which each registration
 * enters itself under its path and is found again.
 */
#include "server/Call.h"

#include "server/Network.h"
#include "server/People/PlainText.h"

namespace Server {
namespace {

// Made on first use, so a registration that is a static object elsewhere can enter itself in
// whatever order the files are initialized.
auto& Registrations() {
  static Engine::OrderedMap<std::string, const PathRegistration*> registrations;
  return registrations;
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

std::string Call::Key(std::string_view name) const {
  const std::string_view key = Required(name);
  // What PlainText would change is refused rather than mended, or two different keys could become
  // one.
  if (PlainText(key, MostKeyCharacters) != key)
    throw Refusal(400, "the field " + std::string(name) + " is no key");
  return std::string(key);
}

std::string_view Call::PublicNetwork() const {
  return IsOfThisMachine(Network) ? std::string_view() : Network;
}

Engine::JsonValue Text(std::string text) { return {Engine::JsonValue::Kind::String, std::move(text)}; }

PathRegistration::PathRegistration(std::string_view path, Handler answer, Caller who, Repeats whatComesAgain)
    : handler(answer), caller(who), repeats(whatComesAgain) {
  // Only the address is kept, so a registration must outlive every later Find.
  Registrations().Set(path, this);
}

const PathRegistration* PathRegistration::Find(std::string_view path) {
  const PathRegistration* const* registration = Registrations().Find(path);
  return registration ? *registration : nullptr;
}

}  // namespace Server
