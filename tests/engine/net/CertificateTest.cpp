#include <gtest/gtest.h>
#include <openssl/ssl.h>
#include <openssl/x509.h>

#include <thread>

#include "engine/base/BackgroundWork.h"
#include "engine/net/Http.h"
#include "server/web/Listener.h"

using namespace engine;

namespace {

/// A context with a certificate that nobody but itself vouches for.
SSL_CTX* selfSigned() {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_set_pubkey(certificate, key);
    X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
    X509_set_issuer_name(certificate, name);
    X509_sign(certificate, key, EVP_sha256());
    SSL_CTX* context = SSL_CTX_new(TLS_server_method());
    SSL_CTX_use_certificate(context, certificate);
    SSL_CTX_use_PrivateKey(context, key);
    X509_free(certificate);
    EVP_PKEY_free(key);
    return context;
}

}  // namespace

TEST(Https, AServerWithoutATrustedCertificateHearsNothing) {
    const Listener listener;
    int handshake = 1;
    std::thread server([&] {
        SSL_CTX* context = selfSigned();
        SSL* ssl = SSL_new(context);
        const int connection = listener.accept(5000);
        SSL_set_fd(ssl, connection);
        char request[1000];
        handshake = SSL_accept(ssl) == 1 && SSL_read(ssl, request, sizeof request) > 0;
        SSL_free(ssl);
        SSL_CTX_free(context);
        close(connection);
    });
    std::string message;
    http::get("https://127.0.0.1:" + std::to_string(listener.port()) + "/secret", {},
              [&](const http::Reply& reply) { message = reply.message; });
    while (message.empty()) runPolls(), usleep(500);
    server.join();
    EXPECT_EQ(handshake, 0);
    EXPECT_NE(message.find("certificate"), message.npos) << message;
}
