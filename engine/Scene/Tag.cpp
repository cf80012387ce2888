/*
 * Registers the component and gives its word as a field.
 */
#include "engine/Scene/Tag.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Tag> RegisteredTag;

void Tag::Fields(FieldList& f) { f("word", Word); }

}  // namespace Engine
