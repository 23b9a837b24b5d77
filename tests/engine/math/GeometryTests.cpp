/*
 * Fixes the conventions of vectors, rotations, matrices and boxes: left-handed axes, angles in
 * degrees, and defined results for input that has no proper answer, such as zero vectors or flat
 * matrices. Rotations are mostly compared by what they do to vectors, since different angles can
 * describe the same turn.
 */
namespace engine {
namespace {

/// Closer than rounding can bring them apart; `==` of vectors is sharper than that.
::testing::AssertionResult IsNear(Vector3 actual, Vector3 expected, float tolerance = 2e-5f) {
    // A NaN makes this comparison false and so counts as a failure.
    if (Distance(actual, expected) < tolerance) return ::testing::AssertionSuccess();
    return ::testing::AssertionFailure() << "(" << actual.X << ", " << actual.Y << ", " << actual.Z << ") instead of ("
                                         << expected.X << ", " << expected.Y << ", " << expected.Z << ")";
}

constexpr Vector3 Up = Vector3::Up, Right = Vector3::Right, Forward = Vector3::Forward;

TEST(Vectors, HaveNoDirectionUpToALengthOf1e5) {
    EXPECT_EQ((Vector3{0, 1e-5f, 0}.Normalized().Length()), 0);
    EXPECT_FLOAT_EQ((Vector3{0, 2e-5f, 0}.Normalized().Length()), 1);
    EXPECT_EQ((Vector2{1e-5f, 0}.Normalized().Length()), 0);
    // Equality of vectors has the same limit of 1e-5, so a vector without a direction also equals
    // zero.
    EXPECT_TRUE((Vector3{0, 9e-6f, 0} == Vector3::Zero));
    EXPECT_FALSE((Vector3{0, 1.1e-5f, 0} == Vector3::Zero));
}

TEST(Vectors, AnglesAreLeftHanded) {
    EXPECT_FLOAT_EQ(SignedAngle(Forward, Right, Up), 90);
    EXPECT_FLOAT_EQ(SignedAngle(Right, Forward, Up), -90);
    EXPECT_EQ(Angle(Vector3::Zero, Up), 0);
    // The square of 1e20 does not fit into a float, so the angle must not come from plain squared
    // lengths.
    EXPECT_FLOAT_EQ(Angle(Up, -Up * 1e20f), 180);
    EXPECT_TRUE(IsNear(RotateAboutUp({0, 5, 2}, 90), {2, 5, 0}));
    // The normal need not have length 1, and a zero normal leaves the vector as it is.
    EXPECT_TRUE(IsNear(ProjectOnPlane({1, 2, 3}, {0, 4, 0}), {1, 0, 3}));
    EXPECT_TRUE(IsNear(ProjectOnPlane({1, 2, 3}, Vector3::Zero), {1, 2, 3}));
}

TEST(Vectors, SlerpDirectionTurnsEvenlyAndNeverLosesTheVector) {
    // Direction and length blend apart: half way between lengths 1 and 3 is 2, at 45 degrees.
    EXPECT_TRUE(IsNear(SlerpDirection(Forward, Right * 3, 0.5f), Vector3{1, 0, 1}.Normalized() * 2));
    EXPECT_TRUE(IsNear(SlerpDirection(Vector3::Zero, Up, 0.5f), {0, 0.5f, 0}));
    EXPECT_TRUE(IsNear(SlerpDirection(Up, Up * 3, 0.5f), {0, 2, 0}));
    for (const Vector3 direction : {Up, Right, Forward, Vector3{1, 2, 3}.Normalized()}) {
        // Opposite directions have no single way between them, and a straight blend would pass
        // through zero. Any perpendicular of length 1 will do.
        const Vector3 middle = SlerpDirection(direction, -direction, 0.5f);
        EXPECT_NEAR(middle.Length(), 1, 1e-5);
        EXPECT_NEAR(Dot(middle, direction), 0, 1e-5);
    }
}

TEST(Quaternions, TurnAsTheHandRuleSays) {
    EXPECT_TRUE(IsNear(AngleAxis(90, Up) * Forward, Right));
    EXPECT_TRUE(IsNear(AngleAxis(90, Right) * Forward, -Up));
    EXPECT_TRUE(IsNear(AngleAxis(90, Forward) * Right, Up));
    // Products apply from right to left: first the turn about X, then the one about Y. Euler must
    // agree.
    EXPECT_TRUE(
        IsNear(AngleAxis(30, Up) * AngleAxis(40, Right) * Vector3{1, 2, 3}, Euler(40, 30, 0) * Vector3{1, 2, 3}));
    EXPECT_TRUE(IsNear(AngleAxis(30, {1, 2, 3}).Inverse() * (AngleAxis(30, {1, 2, 3}) * Right), Right));
}

TEST(Quaternions, EulerAnglesGiveTheSameRotationBack) {
    // At 90 and 270 about X, the turns about Y and Z share one axis, so the angles given in cannot
    // be told from the result. Only the rotation has to come back, and two turned axes are enough
    // to fix it.
    for (const float x : {0.f, 30.f, 89.9f, 90.f, 135.f, 270.f, 330.f}) {
        for (const float y : {0.f, 40.f, 200.f}) {
            for (const float z : {0.f, 50.f, 180.f}) {
                const Quaternion rotation = Euler(x, y, z);
                const Vector3 angles = rotation.EulerAngles();
                SCOPED_TRACE(::testing::Message() << x << ", " << y << ", " << z);
                for (const float angle : {angles.X, angles.Y, angles.Z}) EXPECT_TRUE(angle >= 0 && angle < 360);
                for (const Vector3 axis : {Right, Forward}) EXPECT_TRUE(IsNear(Euler(angles) * axis, rotation * axis));
            }
        }
    }
    EXPECT_NEAR(Euler(90, 40, 0).Yaw(), 40, 1e-3);
    EXPECT_NEAR(Euler(20, 300, 10).Yaw(), 300, 1e-3);
}

TEST(Quaternions, LookRotationLooksThere) {
    EXPECT_TRUE(IsNear(LookRotation(Vector3::Zero) * Vector3{1, 2, 3}, {1, 2, 3}));
    const Vector3 slanted = Vector3{1, -2, -3}.Normalized();
    // Straight up and down, and almost straight back, are the hard cases; the up vectors below add
    // zero and one parallel to the view.
    for (const Vector3 direction : {Up, -Up, Right, -Right, Forward, -Forward, slanted, Vector3{1e-4f, 0, -1}}) {
        for (const Vector3 up : {Up, Vector3::Zero, direction, Vector3{3, 1, 0}}) {
            EXPECT_TRUE(IsNear(LookRotation(direction * 7, up) * Forward, direction));
        }
        // The head never points down; the tolerance is for vertical views, where its height is 0.
        EXPECT_GE((LookRotation(direction) * Up).Y, -1e-5f);
    }
    EXPECT_TRUE(IsNear(LookRotation(Right, Forward) * Up, Forward));
}

TEST(Quaternions, RotateTowardsArrives) {
    const Quaternion target = AngleAxis(25, Up);
    Quaternion rotation;
    // Two full steps of 10, one cut to 5, and then it stays.
    for (const float expected : {10.f, 20.f, 25.f, 25.f}) {
        rotation = RotateTowards(rotation, target, 10);
        EXPECT_NEAR(rotation.Yaw(), expected, 1e-3);
    }
}

TEST(Quaternions, BlendTheShorterWay) {
    const Quaternion from = AngleAxis(350, Up), to = AngleAxis(30, Up);
    // From 350 to 30 is 40 degrees across 0, so a quarter of the way is 360, which is 0. Factors
    // above 1 stop at the target.
    EXPECT_NEAR(Slerp(from, to, 0.25f).Yaw(), 0, 1e-3);
    EXPECT_NEAR(Lerp(from, to, 0.5f).Yaw(), 10, 1e-3);
    EXPECT_NEAR(Slerp(from, to, 2).Yaw(), 30, 1e-3);
    EXPECT_NEAR(Angle(from, to), 40, 1e-3);
}

TEST(Matrices, ScaleTurnMoveAndUndoIt) {
    const Matrix4 parent = Matrix4::From({1, 2, 3}, AngleAxis(90, Up), {2, 2, 2});
    // Scale, turn, move: (0, 0, 1) becomes (0, 0, 2), then (2, 0, 0), then (3, 2, 3). A direction
    // leaves out the move but keeps the scale.
    EXPECT_TRUE(IsNear(parent.Point({0, 0, 1}), {3, 2, 3}));
    EXPECT_TRUE(IsNear(parent.Direction({0, 0, 1}), {2, 0, 0}));

    // Very small and mirrored scales are still invertible: the determinant is 8 * -0.006 = -0.048.
    const Matrix4 both = parent * Matrix4::From({4, 5, 6}, Euler(10, 20, 30), {0.001f, 2, -3});
    EXPECT_TRUE(IsNear(both.Inverse().Point(both.Point({1, 2, 3})), {1, 2, 3}, 1e-3f));
    Matrix4 projection = both;
    projection.At(3, 2) = 0.5f;
    // No longer a matrix of scale, turn and move alone, so the inverse has to use all 16 numbers.
    projection.At(3, 3) = 0.1f;
    const Vector4 back = projection.Inverse() * (projection * Vector4{1, 2, 3, 4});
    EXPECT_NEAR(back.W, 4, 1e-3);
    EXPECT_TRUE(IsNear(back.XYZ(), {1, 2, 3}, 1e-2f));

    // A scale of 0 cannot be undone. The result must then be zero, not infinite.
    const Matrix4 flat = Matrix4::From({1, 2, 3}, Quaternion::Identity, {1, 0, 1});
    EXPECT_TRUE(IsNear(flat.Inverse().Point({5, 5, 5}), Vector3::Zero));
}

TEST(Boxes, KnowTheirEdges) {
    Bounds bounds = Bounds::Between({0.1f, 0.2f, 0.3f}, {-0.7f, 0.2f, 1e3f});
    // The corners may come in any order and belong to the box, even where 0.3 and 1000 share an
    // axis and rounding could push them out.
    EXPECT_TRUE(bounds.Contains({0.1f, 0.2f, 0.3f}));
    EXPECT_TRUE(bounds.Contains({-0.7f, 0.2f, 1e3f}));
    EXPECT_FALSE(bounds.Contains({-0.7f, 0.21f, 1e3f}));
    bounds.Encapsulate(Vector3{0, 5, 0});
    // Centre and half size, so it reaches from -10 to -8.
    bounds.Encapsulate(Bounds{{-9, 0, 0}, {1, 0, 0}});
    EXPECT_TRUE(IsNear(bounds.Min(), {-10, 0, 0}, 1e-3f));
    EXPECT_TRUE(IsNear(bounds.ClosestPoint({-20, 3, 7}), {-10, 3, 7}, 1e-3f));

    // Covers 1 to 4 and 2 to 6. The lower edges belong to it, the upper ones do not, so neighbours
    // share no point.
    const Rect rect{{1, 2}, {3, 4}};
    EXPECT_TRUE(rect.Contains({1, 2}));
    EXPECT_FALSE(rect.Contains({4, 3}));
    EXPECT_FALSE(rect.Contains({2, 6}));
}

}  // namespace
}  // namespace engine
