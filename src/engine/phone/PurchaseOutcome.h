#pragma once

namespace engine {

/// How purchases end where no money is asked for. Only a success is heard of.
enum class PurchaseOutcome { Success, Failure, Cancellation };

}  // namespace engine
