#pragma once

#include "engine/Sound/SoundClip.h"
#include "engine/Storage/XmlFile.h"

namespace Tools {

// Plays one <Sound> of a score; content/sounds/README.md has the form. Throws with the place of a fault.
Engine::SoundClip Perform(const Engine::XmlFile& score, pugi::xml_node sound);

}  // namespace Tools
