// Only in checked builds: what the leak checker must know about libraries.
#if __has_feature(address_sanitizer)

/// They stay loaded to the end. Once a graphics driver is gone, the checker takes what it kept for lost.
extern "C" int dlclose(void*) { return 0; }

/// Caches that they keep until the process ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libpango\nleak:libglib\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

#endif
