// For the files that a debugger looks at (SEE in CMakeLists.txt). The precompiled header wouldn't go with -O0.
#pragma clang optimize off
