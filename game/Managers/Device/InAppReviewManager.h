#pragma once

namespace Tovra::InAppReviewManager {

// There is somewhere to write a review.
bool CanReview();
// On the platform's own sheet where the configuration wants that and it opens, else on the store's page.
void RequestInAppReview();

}  // namespace Tovra::InAppReviewManager
