/*
 * Registers both research screens; their code is in the header.
 */
#include "game/UI/Popup/Skills/PopupSkillTree.h"

#include "engine/Scene/Registrations.h"

namespace Tovra {

const Engine::ComponentRegistrations<PopupSkillTree, PopupEventSkillTree> RegisteredPopupSkillTree;

}  // namespace Tovra
