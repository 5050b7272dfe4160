// How the sanitizers run in every program, however it is started.

/// Following the memory that threads get from the graphics driver makes the leak checker crash.
/// Most of what the tests free is pictures: keeping less of it back saves a tenth of their time.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:quarantine_size_mb=32:allocator_release_to_os_interval_ms=-1";
}
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

/// Caches that the graphics driver and the font finder keep until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libgallium\nleak:libEGL\nleak:libGLX\nleak:libfontconfig\nleak:_dri.so\n"
           "leak:libdbus\n";
}
