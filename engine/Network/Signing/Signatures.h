#pragma once

#include <string>
#include <string_view>

// What only the holder of a secret key can have written, and everybody can hold against its public one. Keys
// and signatures are texts.
namespace Engine::Signatures {

std::string DrawSecretKey();
// Throws for a text that is no key.
std::string PublicKeyOf(std::string_view secretKey);
std::string Sign(std::string_view text, std::string_view secretKey);

// False as well for what is no key or no signature.
bool IsBy(std::string_view publicKey, std::string_view text, std::string_view signature);

}  // namespace Engine::Signatures
