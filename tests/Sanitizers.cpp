// How the sanitizers run in every program, however it is started.

/// Following the memory that threads get from the graphics driver makes the leak checker crash.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

/// Caches that the graphics driver and the font finder keep until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libgallium\nleak:libEGL\nleak:libGLX\nleak:libfontconfig\nleak:_dri.so\n"
           "leak:libdbus\n";
}
