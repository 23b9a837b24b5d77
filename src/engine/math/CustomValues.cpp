#include "engine/data/ValueType.h"
#include "engine/math/Bounds.h"
#include "engine/math/Curve.h"
#include "engine/math/Decimal.h"
#include "engine/math/Gradient.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector4.h"
#include "engine/time/DateTime.h"

namespace engine {

const CustomOperations CustomValue<Vector2>::Operations{.Name = "Vector2", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Vector2Int>::Operations{.Name = "Vector2Int", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Vector3>::Operations{.Name = "Vector3", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Vector4>::Operations{.Name = "Vector4", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Quaternion>::Operations{.Name = "Quaternion", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Bounds>::Operations{.Name = "Bounds", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Rect>::Operations{.Name = "Rect", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Color>::Operations{.Name = "Color", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Decimal>::Operations{.Name = "Decimal", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<TimeSpan>::Operations{.Name = "TimeSpan", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<DateTime>::Operations{.Name = "DateTime", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Curve>::Operations{.Name = "Curve", .Read = nullptr, .Write = nullptr};
const CustomOperations CustomValue<Gradient>::Operations{.Name = "Gradient", .Read = nullptr, .Write = nullptr};

}  // namespace engine
