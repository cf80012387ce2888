/*
 * Builds the 48 bytes of a network-time reply for tests.
 */
#pragma once

#include <cstdint>
#include <string>

// The reply of a network-time server. Its seconds count from 1900.
inline std::string TimePacket(std::uint32_t seconds, std::uint32_t fraction = 0, int flags = 0x1C,
                              int stratum = 2) {
  std::string packet{static_cast<char>(flags), static_cast<char>(stratum)};
  // Zeros fill bytes 2 to 39, so the time stands in bytes 40 to 47, highest byte first.
  packet.resize(40);
  for (const std::uint32_t word : {seconds, fraction}) {
    for (const int shift : {24, 16, 8, 0}) packet += static_cast<char>(word >> shift);
  }
  return packet;
}

// 70 years with 17 leap days are 25,567 days of 86,400 seconds.
inline constexpr std::uint32_t NetworkTimeOf1970 = 2'208'988'800;
