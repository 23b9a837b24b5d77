#pragma once

namespace engine {

/// How purchases end where no money is asked for. Only a success is heard of. Question: the player says it.
enum class PurchaseOutcome { Success, Failure, Cancellation, Question };

}  // namespace engine
