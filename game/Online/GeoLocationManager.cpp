/*
 * Prefers the country from the game server's replies and falls back on the device's while none has
 * come.
 */
#include "game/Online/GeoLocationManager.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Online/ApiResponse.h"

std::string Tovra::GeoLocationManager::CountryCodeIso2() {
  return ApiResponse::LastServerCountry.empty() ? Engine::Platform::Current().device().Facts().Country
                                                : ApiResponse::LastServerCountry;
}
