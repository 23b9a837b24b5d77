// Only in checked builds: libraries stay loaded to the end. Once a graphics driver is gone, the leak checker takes what it
// kept for lost.
#if __has_feature(address_sanitizer)
extern "C" int dlclose(void*) { return 0; }
#endif
