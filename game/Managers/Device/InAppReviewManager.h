#pragma once

namespace Tovra::InAppReviewManager {

// Whether the player has come far enough to be asked how he likes the game. He is asked a few times at most,
// days apart, and not again once he has answered.
bool IsTimeToAsk();
// There is somewhere to write a review.
bool CanReview();
// On the platform's own sheet where the configuration wants that and it opens, else on the store's page.
void RequestInAppReview();

}  // namespace Tovra::InAppReviewManager
