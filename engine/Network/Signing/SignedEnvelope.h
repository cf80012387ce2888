#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "engine/Storage/Resources.h"

// Text fields in a JSON body whose signature shows that the sender knows a salt. Any thread may use it.
namespace Engine::SignedEnvelope {

using Fields = OrderedMap<std::string, std::string>;

// The one that a build's client and server share. Throws when the resources have none.
std::string ReadSalt(const Resources& resources);

std::string Seal(const Fields& fields, std::string_view salt);
// Nothing when the signature is wrong. Throws a Json::Error for what is no envelope.
std::optional<Fields> Open(std::string_view body, std::string_view salt);

}  // namespace Engine::SignedEnvelope
