#pragma once

#include <string>

#include "engine/Tweens/Sequence.h"
#include "game/Forward.h"

// Labels that count from one amount to another. With noDecimals each amount is rounded down. The sequence
// belongs to the label's object.
namespace Quelmar::QuelmarTweenExtensions {

// "1250"
Engine::Sequence DOInitialToFinalValueLabel(Tovra::UILabel& label, double initialAmount, double finalAmount,
                                            float duration, bool noDecimals, std::string suffix = {});
// "1.2 K"
Engine::Sequence DOInitialToFinalValueReadableLabel(Tovra::UILabel& label, double initialAmount,
                                                    double finalAmount, float duration, bool noDecimals,
                                                    std::string suffix = {}, int precision = 1,
                                                    std::string prefix = {});

}  // namespace Quelmar::QuelmarTweenExtensions
