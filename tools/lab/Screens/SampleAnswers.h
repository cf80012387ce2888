#pragma once

#include <map>
#include <string>

namespace Tools::Lab {

// What the samples' server answers in place of the real one: data, by the end of the address.
inline std::map<std::string, std::string> SampleAnswers;

}  // namespace Tools::Lab
