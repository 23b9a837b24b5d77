#include <gmock/gmock.h>

/// Libraries stay loaded to the end: once a graphics driver is gone, the leak checker takes what it kept for lost.
extern "C" int dlclose(void*) { return 0; }

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    return RUN_ALL_TESTS();
}
